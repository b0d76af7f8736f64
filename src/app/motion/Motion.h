// The motions that all windows, screens, lists and rewards share. None has a say in where things stand.
#pragma once

#include "platform/content/Tween.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace ziz::Motion {

/// A window comes out of the dark that it stands in, which is its own picture.
void Open(SceneObject& window);
/// Nothing of it can be touched any more.
Task<> Close(SceneObject& window);

/// All of a screen but its `background` comes from the right, or back from the left.
void EnterScreen(SceneObject& screen, bool isBack);

/// Cells come one after the other, from below.
void EnterCell(SceneObject& cell, int index);

/// It shows for some seconds, between two fades if there are any, and then goes by itself.
Task<> ShowFor(SceneObject& notice, double seconds, float fade = 0);

/// What the player gets lands in its place.
void EnterReward(SceneObject& slot, int index);

/// A gauge fills or empties to a share.
Tween Fill(Image& gauge, float share);
/// The one behind it shows how far a bonus leads, neither further than the most.
void Fill(Image& gauge, Image& behind, float value, float bonus, float most);
/// Numbers run from one to the other; `format` makes them into text, else they stand without commas.
Tween Count(Text& text, int64_t from, int64_t to, std::function<std::string(int64_t)> format = {});
/// A format for numbers with a bonus: "250 +(30)".
std::function<std::string(int64_t)> WithBonus(int64_t bonus);

}
