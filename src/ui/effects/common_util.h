#pragma once

#include "display/touch.h"
#include "display/ui_text_field.h"
#include "ui/ui_sprite.h"

/// Small effects and tools that many screens share.
namespace zizod::CommonUtil {

/// Keys for `isDelayPass`.
inline constexpr auto OPEN_BUILDING = "challenge_info_delay";
inline constexpr auto TEAMBATTLE_WORLD_INVITE = "teamBattle_world_invite";
inline constexpr auto TEAMBATTLE_FRIEND_INVITE = "teamBattle_friend_invite";
inline constexpr auto INSTANCE_SWEEP = "INSTANCE_SWEEP";
inline constexpr auto INSTANCE_SWEEP_SERIES = "INSTANCE_SWEEP_SERIES";
inline constexpr auto LOGINREWARD_DELAY = "loginreward_delay";

/// True when the action of that key may run now; it is then refused for so many seconds.
bool isDelayPass(const std::string& key, double delay = 1);

/// An amount as the player reads it: in full below a million, then in ten-thousands, "113万".
std::string getValueByW(int64_t value);

/// Counts a field up by `add` while it swells and shrinks again. `done` runs when the end value shows.
/// A field has one count: a new one, or `clearEffect`, ends the former in silence.
void playAdd(int oldValue, Ref<UITextField> field, int add, double time = 0.5, std::function<void()> done = {});
/// The same for a field that reads like "35/60".
void playAddStrength(int oldValue, int maxValue, Ref<UITextField> field, int add, double time = 0.5);
void clearEffect(Ref<UITextField> field);

/// Call these from a "touch" listener: what is touched grows a little, and is as it was once it is let go or leaves the
/// stage. The first grows it about its middle; the second shifts it up and left by `off` meanwhile.
void playTouchEffect(TouchEvent& touch);
void playTouchEffectWithParticale(TouchEvent& touch, double off = 0);

/// Takes a notice off at the first touch after so many seconds: whoever touches something has read it, and it would
/// cover what he opens.
void leaveAtTouch(Ref<DisplayObject> notice, double readSeconds);

/// Lets an object breathe about its middle, until its tweens are removed.
void addEffect(Ref<DisplayObject> object);

/// A VIP level in its digits. A single digit stands at `off`.
Ref<UISprite> getVipNumDisplay(int rank, double off = 0);

/// The quality of a hero, battle unit, piece of equipment, item or rune; 0 for anything else.
int getQualityByObject(Ref<Counted> record);

} // namespace zizod::CommonUtil
