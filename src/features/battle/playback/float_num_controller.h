#pragma once

#include "display/container.h"

/// The numbers that rise over a leader or a power bar. A text is made of digits, "+", "-", "x" and "#" for the mark of
/// a critical hit; what a set of glyphs lacks is left out.
namespace zizod::FloatNumController {

/// Sets of glyphs.
constexpr auto RED_NUM = "Battle.RedNum.", CRED_NUM = "Battle.CRedNum.", YELLOW_NUM = "Battle.YellowNum.";
constexpr auto GREEN_NUM = "Battle.GreenNum.", ORANGE_NUM = "Battle.OrangeNum.", TARGET_NUM = "Battle.TargetNum.";

/// How a number moves.
constexpr auto DAMAGE_STYLE = "Battle.FloatStyle1", POWER_STYLE = "Battle.FloatStyle2";
constexpr auto HEAL_STYLE = "Battle.FloatStyle3";

/// Any text in any style, on the stage itself when there is no parent. Nothing for a style that is missing.
void showFloatNum(const std::string& text, const std::string& style, const std::string& glyphs, Point at,
                  const Ref<Container>& parent = {});

void hurtFloatNum(const std::string& text, Point at, const Ref<Container>& parent = {});
void skillHurtFloatNum(const std::string& text, Point at, const Ref<Container>& parent = {});
void critFloatNum(const std::string& text, Point at, const Ref<Container>& parent = {});
void addHpFloatNum(const std::string& text, Point at, const Ref<Container>& parent = {});
void addPowerFloatNum(const std::string& text, Point at, const Ref<Container>& parent = {});

/// The text's glyphs, edge to edge from x = 0.
Ref<Container> getImageMap(const std::string& text, const std::string& glyphs);

} // namespace zizod::FloatNumController
