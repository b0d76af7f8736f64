#include "scenes/hangar/ZurListScene.h"

#include "api/Api.h"
#include "api/ProfileApi.h"
#include "api/UnitApi.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/ZurParameterSceneArgument.h"
#include "app/window/WindowUtility.h"
#include "data/runtime/RuntimeData.h"
#include "scenes/hangar/ListScene.h"

namespace ziz {

namespace {

constexpr int help = 82;
constexpr UnitList::Kind zurs{.filter = "ZurList", .sort = "ZurList", .cell = "hangar/ZurCell"};

using From = ZurListTransitionType;

bool IsForChoosing(From from) { return from == From::FromOrganize || from == From::FromMyPage; }
std::string TitleFor(From from) { return IsForChoosing(from) ? "ZURを選ぶ" : "ZUR"; }

}

Task<> ZurListScene::Prepare(bool)
{
    auto const& argument = Argument();
    view = OpenList<ZurListView>(Object(), "hangar/ZurList", help);
    view->header->SetTitle(TitleFor(argument.transitionType));
    if (IsForChoosing(argument.transitionType))
        view->ShowHoldHint();
    view->header->onBack.Subscribe(*this, [this] { GoBack(); });
    view->PrepareLocks({"back", "home", "help"});
    view->onTap.Subscribe(*this, [this](int64_t id) { Choose(id); });
    view->onHold.Subscribe(*this, [this](int64_t id) {
        if (view->IsLocking())
            return;
        SoundUtility::PlaySE(SEType::Open);
        ShowStatus(id);
    });
    view->disassemblyButton->onClick.Subscribe(*this, [this] { SetDisassemblyMode(true); });
    view->disassembly->onChange.Subscribe(*this, [this] { view->Refresh(); });
    view->disassembly->onDone.Subscribe(*this, [this] { SetDisassemblyMode(false); });
    view->Prepare(zurs, [this](ListSetting const& setting) { return Listed(setting); });
    if (argument.startDisassembly)
        SetDisassemblyMode(true);
    if (argument.loadSceneCallback)
        argument.loadSceneCallback();
    co_return;
}

Task<> ZurListScene::Leave()
{
    Api<UnitApi>().ZurClearFlags(view->Ids()).Forget();
    co_return;
}

/// While ZURs are taken apart, nobody cares whom the quest allows.
std::vector<ListedUnit> ZurListScene::Listed(ListSetting const& setting) const
{
    bool const isForSquad = Argument().transitionType == From::FromOrganize && !view->disassembly->IsOn();
    auto rows = ListedZurs(setting, isForSquad ? AimOf(OrganizeItem::ZUR) : ListAim());
    for (auto& row : rows)
        row.isMarked = view->disassembly->IsMarked(row.id);
    return rows;
}

void ZurListScene::SetDisassemblyMode(bool isOn)
{
    view->ShowUsual(!isOn);
    view->OfferLocks(!isOn);
    view->ShowStandard();
    view->header->SetTitle(isOn ? "ZURの分解" : TitleFor(Argument().transitionType));
    isOn ? view->disassembly->Begin() : view->disassembly->End();
    view->Refresh();
}

void ZurListScene::GoBack()
{
    if (view->disassembly->IsOn())
        return SetDisassemblyMode(false);
    auto const from = Argument().transitionType;
    if (Argument().unloadSceneCallback && (from == From::Normal || from == From::FromMyPage))
        Argument().unloadSceneCallback(true);
    if (from == From::FromOrganize && OpenFormation())
        OpenFormation()->ReloadOrganize();
    Ways::Back(Object());
}

void ZurListScene::Choose(int64_t id)
{
    if (view->IsLocking())
        return TurnLock(id).EndWith(Token()).Forget();
    if (view->disassembly->IsOn())
        return view->disassembly->Turn(id).EndWith(Token()).Forget();
    switch (Argument().transitionType)
    {
    case From::FromOrganize:
        FillPlace(OrganizeItem::ZUR, id);
        return GoBack();
    case From::FromMyPage: return AskToLend(id).EndWith(Token()).Forget();
    case From::FromStageSelect:
    case From::FromQuestTop:
    case From::Event: return;
    default: return ShowStatus(id);
    }
}

/// Who chooses one looks at no others.
void ZurListScene::ShowStatus(int64_t id)
{
    ZurParameterSceneArgument argument;
    argument.prevScene = Scenes::Hunger_ZurList;
    argument.zurId = id;
    if (!IsForChoosing(Argument().transitionType))
        argument.zurIdList = view->Ids();
    SceneManager::OpenAbove(std::move(argument));
}

/// A ZUR that the server doesn't know to be locked must not look as if it were.
Task<> ZurListScene::TurnLock(int64_t id)
{
    auto const record = UserData::Instance()->userZurData.getById(id);
    if (!record)
        co_return;
    bool const wasLocked = record->isLocked;
    SoundUtility::PlaySE(wasLocked ? SEType::Unlock : SEType::Lock);
    Api<UnitApi>().ZurLocked(id, !wasLocked);
    auto const result = co_await Api<UnitApi>().ZurLockedSend();
    if (!result)
        record->isLocked = wasLocked;
    view->Refresh();
}

Task<> ZurListScene::AskToLend(int64_t id)
{
    auto const zur = RuntimeData::Instance()->GetZur(id);
    if (!zur || !RuntimeData::Instance()->GetWeapon(zur->UserWeaponId()))
    {
        co_await WindowUtility::Show(Notice::ZurWithoutWeapon);
        co_return;
    }
    bool const isSure = co_await Confirm("この機体を貸出ユニットに登録しますか？");
    if (!isSure)
        co_return;
    auto const& status = RuntimeData::Instance()->userStatus;
    auto const result = co_await Api<ProfileApi>().UserRegisterUnit(status->unitCharacterId, status->unitSupportCharacterId, id);
    if (result)
        GoBack();
}

}
