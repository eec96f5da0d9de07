/*
 * Maps the names used in code to the texts that SoundManager turns into sound paths, and holds the
 * three keys under which volumes are stored. The text alone decides what is heard: constants with
 * equal text share one loaded effect or count as the same music. They are plain character
 * pointers, so == between two of them compares addresses; compare them as std::string.
 */
#pragma once

/// The names that screens give to `SoundManager`.
namespace zizod::SoundStaticFinal {

/// Keys of the local store.
inline constexpr auto GLOBAL_VOLUME = "GlobalVolume";
// The key text is what the device has stored its value under. Changing it makes readVolume find
// nothing and fall back to 1. Values are kept in tenths, so a written 0.75 is stored as 8 and read
// back as 0.8.
inline constexpr auto BACKGROUND_VOLUME = "BackGroundVolume";
inline constexpr auto EFFECT_VOLUME = "EffectVolume";

/// Music.
inline constexpr auto LEADERBG_MUSIC = "leaderbgMusic";
inline constexpr auto DOWNTOWNBG_MUSIC = "downtownbgMusic";
// DOWNTOWNBG_MUSIC to QUEST carry one text, so PlayBackGroundMusic returns early when a screen
// switches between them and the music runs on. A text of its own would make that switch stop the
// music and start another.
inline constexpr auto PETBG_MUSIC = "downtownbgMusic";
inline constexpr auto LUCKYBG_MUSIC = "downtownbgMusic";
inline constexpr auto COPYBG_MUSIC1 = "downtownbgMusic";
inline constexpr auto ARENA = "downtownbgMusic";
inline constexpr auto QUEST = "downtownbgMusic";
// Unlike COPYBG_MUSIC1, this has its own text, so going from one to the other does change the
// music.
inline constexpr auto COPYBG_MUSIC = "copybgMusic";
// These three share one piece as well; the digit in the text doesn't follow the digit in the name.
inline constexpr auto BATTLEBG_MUSIC1 = "battlebgMusic3";
inline constexpr auto BATTLEBG_MUSIC2 = "battlebgMusic3";
inline constexpr auto BATTLEBG_MUSIC3 = "battlebgMusic3";
inline constexpr auto BOSSBATTLE = "bossbattle";
inline constexpr auto BATTLETHEME = "battletheme";

/// A skill's sound is one of these and the skill's resource id.
inline constexpr auto ACTION = "Action";
// With resource id 113, the prefix ACTION gives Action113.
inline constexpr auto BULLET = "Bullet";
inline constexpr auto HURT = "Hurt";
inline constexpr auto PLAYBUFF = "PlayBuff";

/// Effects.
inline constexpr auto START = "start";
inline constexpr auto TWO_CARD_MOVE = "card_move";
inline constexpr auto FOUR_CARD_MOVE = "four_card_move";
inline constexpr auto COMMON_CARD_MOVE = "common_card_move";
// Has the same text as COMMON_CARD_OUT, so preloading either one readies both.
inline constexpr auto PASS = "common_card_out";
inline constexpr auto COMMON_CARD_OUT = "common_card_out";
inline constexpr auto CARD_HOLD = "card_hold";
inline constexpr auto DECK_CARD = "deck_card";
inline constexpr auto CARD_BACK = "card_back";
inline constexpr auto CARD_SET = "card_set";
inline constexpr auto CARD_JOKER = "card_joker";
inline constexpr auto ROUND = "round";
inline constexpr auto POWER = "power";
// Both skill names use the file of a skill action with id 113 and share its single load.
inline constexpr auto GROUP_SKILL = "Action113";
inline constexpr auto ACTIVE_SKILL = "Action113";
inline constexpr auto WIN = "win";
inline constexpr auto LOST = "lost";
inline constexpr auto LEVEL_UP = "level_up";
inline constexpr auto BTN_CLICK = "btn_click";
inline constexpr auto BTN_BACK = "btn_back";
inline constexpr auto TURN_PAGE = "turn_page";
inline constexpr auto FEEDBACK_01 = "feedback_01";
inline constexpr auto FEEDBACK_02 = "feedback_02";
inline constexpr auto OPEN_BOX = "open_box";
inline constexpr auto RESET_STORE = "reset";
inline constexpr auto MOP_UP = "mop_up";
inline constexpr auto RUNE_SELECT = "select";
inline constexpr auto RUNE_CANCEL = "cancel";
inline constexpr auto TEAM_MAX = "max";
// Loaded effects are looked up by exact text, so the capital letter counts.
inline constexpr auto GET_GOLD_EFFECT = "Get_gold";
inline constexpr auto CHECK_IN = "check_in";
inline constexpr auto RUNE_EXP = "rune_exp";
inline constexpr auto RUNE_LVUP = "rune_lvup";
inline constexpr auto EQUIP03 = "equip03";
inline constexpr auto EQUIP01 = "equip01";
inline constexpr auto EQUIP04 = "equip04";
inline constexpr auto LEVELUP1 = "levelup1";
inline constexpr auto LEVELUP2 = "levelup2";
inline constexpr auto PIECE_CHANGE = "piece_change";
inline constexpr auto update = "update";
inline constexpr auto CALL = "call";
inline constexpr auto Equip = ""; // Silent.
inline constexpr auto COMPOSE = "compose";
inline constexpr auto FAST_EQUIP = "fastEquip";
inline constexpr auto DEVOUR = "devour";
inline constexpr auto Hero_UP = "hero_up";
inline constexpr auto FRIEND01 = "friend01";
inline constexpr auto SEND = "send";
inline constexpr auto BAG_OPEN = "bag_open";
inline constexpr auto BAG = "bag";
inline constexpr auto SELL = "sell";
inline constexpr auto GOLD = "gold";
inline constexpr auto EXP = "exp";
inline constexpr auto NEW_EMAIL = "new_email";
inline constexpr auto GET_EMAIL = "get_email";
inline constexpr auto CALL_UP = "call_up";
inline constexpr auto FIRST_UP = "first_up";
inline constexpr auto GET_GOLD2 = "get_gold2";
inline constexpr auto GET_GEM = "get_gem";
inline constexpr auto COMBAT_START = "combat_start";
inline constexpr auto SPECIFIED_arm = "specified_arm";
inline constexpr auto SPECIFIED_arm1 = "specified_arm2";
inline constexpr auto EQUIP_INTENSIFY = "fuwen_qiaghua";
inline constexpr auto EQUIP_UP_QUALITY = "fuwen_jinjie";
inline constexpr auto EQUIP_UP_START = "fuwen_juexing";
inline constexpr auto EQUIP_DOWN_START = "fuwen_jiangxing";

} // namespace zizod::SoundStaticFinal
