// The moment in which the player enjoys what a step has brought.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/growth/GrowthRows.h"
#include "ui/kit/RowList.h"
#include "ui/kit/Stars.h"

namespace ziz {

struct Gain
{
    std::string title, picture;               ///< "レベルアップ", and the path of who has gained it
    std::string name, before, after;          ///< "Lv", "52", "56"
    bool isTurning = false;                   ///< `before` turns into `after` like a counter, instead of standing beside it
    std::vector<data::rt::ValueChange> values = {};
    int stars = 0;                            ///< as many as were won; 0 where it isn't about them
    std::string speaker = {}, speech = {};
    std::function<void()> speak = {};         ///< once all has been seen
    SEType sound = SEType::Reinforcement;
    bool isBrief = false;                     ///< it ends soon by itself, and no touch ends it before
};

/// A touch anywhere goes on, unless it is brief. What has a speech waits for it, the rest ends by itself.
class GainWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/Gain";

    void Prepare(Gain gain);

private:
    void OnStart() override { StartRoutine(Celebrate()).Forget(); }
    Task<> Celebrate();

    bool isSpeaking = false, isBrief = false;
    std::function<void()> speak;
    std::vector<std::string> pages;  ///< of the speech
    size_t page = 0;
    Ref<Button> nextPage;
    Ref<Image> figure;
    Ref<Text> title, gainName, before, after, speaker, speech;
    Ref<Stars> stars;
    Ref<SceneObject> next, bubble;
    Ref<RowList<ChangeRow>> values;

    FIELDS(GainWindow, figure, title, gainName, before, next, after, speaker, speech, nextPage, stars, bubble, values)
};

}
