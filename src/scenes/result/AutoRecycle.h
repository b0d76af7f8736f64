// Which weapons are recycled as soon as the player gets them, by rarity.
#pragma once

#include "app/window/GeneralWindow.h"
#include "data/local/UserRecycleData.h"
#include "platform/ui/Toggle.h"

namespace ziz {

/// What is set, on a button that opens the window.
class AutoRecycleSettingView : public Component
{
public:
    /// Tells the player that a change counts from now on.
    bool confirmsChange = true;

private:
    void OnWake() override;
    void Show();
    Task<> Change();

    std::vector<Ref<Text>> _levelTexts;

    FIELDS(AutoRecycleSettingView, confirmsChange, _levelTexts)
};

class AutoRecycleRow : public Component
{
public:
    void Show(LocalData::AutoRecycleSetting const& shown, int levelMax);
    LocalData::AutoRecycleSetting const& Setting() const { return setting; }

private:
    void OnUpdate() override;
    void ShowDecision();
    void Add(int levels);
    /// A held button goes faster and faster, up to ten levels at a time.
    static int StepAfter(double seconds);

    LocalData::AutoRecycleSetting setting;
    int highest = 1;
    double heldFor = 0, nextStep = 0;

    Ref<Toggle> _toggles;
    Ref<SceneObject> _selectedIndicators;
    Ref<Image> rarity;
    Ref<Text> caption, _levelTexts;
    Ref<Button> _minusButtons, _plusButtons;

    FIELDS(AutoRecycleRow, _toggles, _selectedIndicators, rarity, caption, _levelTexts, _minusButtons, _plusButtons)
};

class AutoRecycleSettingWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "result/AutoRecycle";

    void Prepare();

protected:
    void OnPressed(WindowResult code) override;

private:
    std::vector<Ref<AutoRecycleRow>> row;

    FIELDS(AutoRecycleSettingWindow, row)
};

}
