// Who did what in the last battle, above the screen that tells what it taught.
#pragma once

#include "app/scene/SceneBase.h"
#include "app/scene/argument/DamageReportSceneArgument.h"
#include "ui/kit/RowList.h"
#include "ui/kit/ScreenHeader.h"
#include "ui/report/DamageRows.h"

namespace ziz {

/// An amount, its share of all, and a gauge that fills.
class DamageGauge : public Component
{
public:
    /// Without a share the gauge alone shows it.
    void Show(int64_t amount, int64_t total, std::optional<int> percent);

private:
    Ref<Text> amount, ratio;
    Ref<Image> fill;

    FIELDS(DamageGauge, amount, ratio, fill)
};

/// One unit's card.
class DamageReportSlot : public Component
{
public:
    struct Shares
    {
        int caused = 0, suffered = 0;
    };
    void Show(data::rt::SortiePlayerUnit const& unit, Battle::CharacterReport const& report, Battle::DamageReport const& all, Shares shares);

private:
    Ref<Image> m_ZurImage, m_CharacterImage, frame;
    Ref<Text> m_CharacterName, m_ZurNameText;
    Ref<SceneObject> m_lendingMark;
    Ref<DamageGauge> caused, suffered, destroyed;

    FIELDS(DamageReportSlot, m_ZurImage, m_CharacterImage, frame, m_CharacterName, m_ZurNameText, m_lendingMark, caused, suffered, destroyed)
};

/// One way to attack.
class DamageReportItem : public Component
{
public:
    void Show(DamageRow const& row);

private:
    Ref<Image> icon, fill;
    Ref<Text> itemName, damageCaused, damageCausedRate, useCount, missCount, healAmount;

    FIELDS(DamageReportItem, icon, fill, itemName, damageCaused, damageCausedRate, useCount, missCount, healAmount)
};

class DamageReportView : public Component
{
public:
    void Prepare();

    Event<> onBack, onNext;

private:
    /// Of one unit, or of all if it is shown already.
    void ShowDetail(size_t slot);
    void GoBack();

    struct Unit
    {
        data::rt::SortiePlayerUnit const* place;
        Battle::CharacterReport const* report;
    };
    std::vector<Unit> units;
    std::shared_ptr<Battle::DamageReport const> shownReport;
    std::optional<size_t> chosen;

    Ref<ScreenHeader> header;
    Ref<Text> groupNumber;
    Ref<RowList<DamageReportSlot>> slots;
    Ref<SceneObject> detail, hint;
    Ref<RowList<DamageReportItem>> items;
    Ref<Button> m_NextButton;

    FIELDS(DamageReportView, header, groupNumber, slots, detail, hint, items, m_NextButton)
};

class DamageReportScene : public SceneBase<DamageReportSceneArgument>
{
public:
    Task<> Prepare(bool isSceneBack) override;

private:
    bool isLeaving = false;
};

}
