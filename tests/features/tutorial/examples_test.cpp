/*
 * Reads the example cards straight from the layout files and checks them with the rules that the
 * game itself uses. LessonPicture turns a lesson's animation layers into the table as it looks at
 * the end, together with the cards that were moved, the cells that are lit and the hands that are
 * named. The tests then ask the evaluators what those cards really make and compare. No scene is
 * played, so a wrong picture shows up here as a plain difference between two sets.
 */
#include "base/text.h"
#include "game/data/pet_util.h"
#include "rules/battle_utils.h"
#include "rules/hand_evaluator.h"
#include "rules/written_cards.h"
#include "ui/builder/layout_bundle.h"
#include "ui/layout/frame_table.h"
#include "ui/screen_fixture.h"

#include <gmock/gmock.h>

/// The cards that lessons and help pages show as examples, held against the rules of the game.
namespace zizod {
namespace {

using namespace BattleUtils;
using testing::ContainerEq;

// Gives null for a picture that is no card. "card:" has five characters, so the text between them
// and '@' is the card, where "10" is turned into "T" before it is parsed. A jester's hat stands
// for the joker, written "*".
Ref<ZizodDto> shownCard(const Node& picture) {
    const std::string texture(getSimpleTextureName(picture.text("texture")));
    if (texture.starts_with("jester-hat")) return cards("*")[0];
    if (!texture.starts_with("card:")) return {};
    return cards(replaced(texture.substr(5, texture.find('@') - 5), "10", "T"))[0];
}

/// The cell whose card has its corner there; none beside the table.
int cellAt(double x, double y) {
    for (int cell = 0; cell < CELL_COUNT; ++cell)
        if (x == cell % 5 * 104 - 254 && y == cell / 5 * 133 - 434) return cell;
    return -1;
}

/// A lesson that lays two cards, as it stands when it has ended.
struct LessonPicture {
    explicit LessonPicture(const Node& video) {
        for (const Node& layer : video.list("animations")) {
            const Node* moved = layer.member("tweenobject");
            // A layer with a moved object counts where its last frame leaves it, others where they
            // stand.
            const FrameRow at =
                moved ? frameTableOf(layer, 1).back().value() : FrameRow{layer.number("x"), layer.number("y")};
            if (const auto card = shownCard(moved ? *moved : layer)) {
                // Noted before the cell is looked up, so that cards beside the table also take
                // part in the search for duplicates.
                seen.push_back(written({card}));
                const int cell = cellAt(at[0], at[1]);
                if (cell < 0) continue;
                table[cell] = card;
                if (moved) laid.push_back(cell);
            } else if (moved && moved->kind() == "sprite") {
                // A sprite is placed 46 and 61 away from the corner of its cell, so one at (0,
                // -240) lights the cell at (-46, -301), which is cell 7.
                if (const int cell = cellAt(at[0] - 46, at[1] - 61); cell >= 0) lit.insert(cell);
                for (const Node& part : moved->list("ui"))
                    if (part.kind() == "textfield") named.insert(part.text("textValue"));
            }
        }
    }

    Cards table = Cards(CELL_COUNT);
    std::vector<std::string> seen;
    std::vector<int> laid;
    std::set<int> lit;
    std::set<std::string> named;
};

using Examples = ScreenFixture;

TEST_F(Examples, LessonsLayWhatTheGameTakesAndNameWhatItMakes) {
    int lessons = 0;
    for (const auto& [name, root] : LayoutRegistry::get().document("112.ui")->templates) {
        const LessonPicture lesson(*root);
        // The document holds other templates too. Those in which no card moves onto the table are
        // passed over and not counted.
        if (lesson.laid.empty()) continue;
        SCOPED_TRACE(name);
        ++lessons;
        EXPECT_EQ(std::set(lesson.seen.begin(), lesson.seen.end()).size(), lesson.seen.size()) << "a card lies twice";
        // Both ends of a line are checked together, and the pair is skipped only when both are
        // empty.
        for (const auto [cell, other] : PAIR_POINT) {
            const auto &card = lesson.table[cell], &opposite = lesson.table[other];
            if (!card && !opposite) continue;
            EXPECT_TRUE(isPairLineOk(lesson.table, cell, card, other, opposite)) << cell;
        }

        std::set<std::string> names;
        std::set<int> making;
        // An assertion, because both laid cells are read by index right below.
        ASSERT_EQ(lesson.laid.size(), 2u);
        for (const auto& [line, type] : getEvaluators(lesson.table, lesson.laid[0], lesson.laid[1])) {
            names.insert(PetUtil::getModelName(type));
            Cards five;
            for (const int cell : POKERS_LINE[line]) five.push_back(lesson.table[cell]);
            const auto ranks = getEvaluatorHitRanks(five).value();
            // No ranks means that all five cards make the hand. Otherwise only the cells whose
            // card has one of the ranks count, so a pair lights two cells and not its whole line.
            for (const int cell : POKERS_LINE[line])
                if (ranks.empty() || std::ranges::count(ranks, lesson.table[cell]->rank)) making.insert(cell);
        }
        EXPECT_THAT(lesson.named, ContainerEq(names));
        EXPECT_THAT(lesson.lit, ContainerEq(making));
    }
    // Without this count the test would also pass if no lesson were found.
    EXPECT_EQ(lessons, 3);
}

TEST_F(Examples, TheHelpPageShowsEachHandFromTheBestDown) {
    Cards shown;
    for (const Node& picture : LayoutRegistry::get().document("100112.ui")->templates.at(0).root->list("ui"))
        if (const auto card = shownCard(picture)) shown.push_back(card);
    ASSERT_EQ(shown.size(), 50u);
    for (int type = 10; type > 0; --type) {
        // The best hand, type 10, takes cards 0 to 4, type 9 takes 5 to 9, and type 1 the last
        // five, 45 to 49. That is why exactly 50 are demanded above.
        const auto five = std::span(shown).subspan((10 - type) * 5, 5);
        EXPECT_EQ(HandEvaluator::createHandEvaluator(five)->getModelType(), type);
    }
}

} // namespace
} // namespace zizod
