// Feeds records to a pilot, who reaches higher levels by them.
#pragma once

#include "app/window/GeneralWindow.h"
#include "scenes/growth/GrowthRows.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// Ok when he was fed, Pilot when the player wants to raise his limit. It stays open for more until he is at his highest level.
class ExperienceWindow : public GeneralWindow
{
public:
    static constexpr std::string_view Layout = "growth/Experience";

    void Prepare(int64_t userCharacterId);

protected:
    void OnPressed(WindowResult code) override;

private:
    std::shared_ptr<data::rt::Character> Pilot() const;
    /// Of all that is chosen.
    int Gained() const;
    void ShowItems();
    void ShowGain();
    Task<> Feed();
    Task<> Rise(int formerExperience);

    int64_t pilotId = 0;
    bool hasFed = false;
    Ref<AttributeMark> attribute;
    Ref<Image> face, present, charged;
    Ref<Text> levelBefore, levelAfter;
    Ref<RowList<ChangeRow>> values;
    Ref<RowList<SpendRow>> items;
    Ref<Button> again;

    FIELDS(ExperienceWindow, face, attribute, present, charged, levelBefore, levelAfter, values, items, again)
};

/// At his highest level a pilot needs a limit break. True if the player wants one.
Task<bool> RaiseLevel(int64_t userCharacterId);

}
