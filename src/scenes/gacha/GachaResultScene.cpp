#include "scenes/gacha/GachaResultScene.h"

#include "api/Api.h"
#include "api/GachaApi.h"
#include "app/backkey/BackKeyManager.h"
#include "app/scene/SceneManager.h"
#include "app/scene/Ways.h"
#include "app/scene/argument/CharacterParameterSceneArgument.h"
#include "app/sound/SoundUtility.h"
#include "data/runtime/RuntimeData.h"
#include "data/system/TutorialManager.h"
#include "scenes/gacha/LateDraw.h"
#include "ui/details/Details.h"

namespace ziz {

CONTENT_COMPONENT(DrawnCard)
CONTENT_COMPONENT(GachaResultView)

/// As he is if the player has him, else as he can become.
static void ShowPilotPage(int characterId)
{
    auto const& pilots = RuntimeData::Instance()->characters;
    auto const own = std::ranges::find(pilots, characterId, [](auto const& pilot) { return pilot->CharacterId(); });
    CharacterParameterSceneArgument page;
    page.fromScene = Scenes::Gacha_GachaResult;
    page.dataType = own == pilots.end() ? UnitDataType::Master : UnitDataType::Normal;
    page.characterId = own == pilots.end() ? -1 : (*own)->Id();
    page.characterMasterId = characterId;
    page.readOnly = true;
    SceneManager::OpenAbove(std::move(page));
}

/// A newcomer would go astray on a pilot's page.
void DrawnCard::OnWake()
{
    card->tellsMore = false;
    button->onClick.Subscribe(*this, [this] {
        if (drawn.unit.itemType == ItemContainerType::Character && TutorialManager::Instance().IsEnd())
            ShowPilotPage(drawn.unit.itemId);
        else
            ShowDetails(drawn.unit, false);
    });
}

/// As he is when he comes: nobody may own him yet.
void DrawnCard::Show(Drawn const& shown)
{
    drawn = shown;
    if (drawn.unit.itemType == ItemContainerType::Character)
    {
        auto const user = std::make_shared<data::user::UserCharacter>();
        user->characterId = drawn.unit.itemId;
        data::rt::Character pilot;
        pilot.Init(user);
        card->Show(pilot);
    }
    else
    {
        auto const user = std::make_shared<data::user::UserZur>();
        user->zurId = drawn.unit.itemId;
        data::rt::ZUR zur;
        zur.Init(user);
        card->Show(zur);
    }
    isNew->SetActive(drawn.isNew);
    glow->SetActive(drawn.rarity == Rarity::SSR);
    material->SetText(drawn.instead.itemId > 0 ? fmt::format("×{}", drawn.instead.amount) : "");
}

void GachaResultView::Open(GachaDraw const& shown)
{
    draw = shown;
    auto const drawn = AllDrawn(draw.result);
    ten->SetActive(drawn.size() > 1);
    one->SetActive(drawn.size() == 1);
    if (drawn.size() > 1)
        ten->Show(drawn);
    else if (!drawn.empty())
        ShowOne(drawn.front());

    late->SetActive(draw.isLate);
    pointsBar->Show(draw.gachaId);
    auto const gacha = RuntimeData::Instance()->gachaData.getGacha(draw.gachaId);
    againButton->SetActive(gacha != nullptr);
    if (gacha)
        againButton->Show(*gacha, draw.count, draw.count > 1 ? "もう10回" : "もう1回");
    closeButton->SetText(draw.isTutorial ? "決定" : "閉じる");
    closeButton->OnClick(*this, &GachaResultView::Close);
}

void GachaResultView::ShowOne(Drawn const& drawn)
{
    single->Show(drawn);
    bool const hasMaterial = drawn.instead.itemId > 0;
    bool const isPilot = drawn.unit.itemType == ItemContainerType::Character;
    news->SetText(hasMaterial ? "もう部隊にいる操縦士です。" : isPilot ? "新しい仲間が部隊に加わりました。" : "格納庫に届きました。");
    materialPlate->SetActive(hasMaterial);
    if (!hasMaterial)
        return;
    materialIcon->Show({ItemContainerType::Item, drawn.instead.itemId, 1});
    materialName->SetText(drawn.instead.Name());
    materialAmount->SetText(fmt::format("×{}", drawn.instead.amount));
}

/// What a new player has drawn is his once he accepts it.
Task<> GachaResultView::Close()
{
    if (draw.isTutorial)
    {
        auto const accepted = co_await Api<GachaApi>().TutorialGachaAccept();
        if (!accepted)
            co_return;
    }
    Ways::Back();
}

Task<> GachaResultScene::Prepare(bool)
{
    if (Argument().onPrepareCallback)
        Argument().onPrepareCallback();
    co_await Api<GachaApi>().GachaInfo();  // it may have been the last draw, or the next step is open
    if (view)
        view->Object().Destroy();
    view = LoadTemplate<GachaResultView>("gacha/Result", Object());
    view->Open(Argument().draw);
    isNew = true;
}

/// Who hurries through the film by the back key still wants to see whom he has drawn.
static Task<> HoldBackKey()
{
    constexpr double seconds = 1;
    BackKeyBlock const block;
    co_await RealSeconds(seconds);
}

/// Also when the player is back from a pilot's page.
void GachaResultScene::Enter(bool)
{
    if (!std::exchange(isNew, false))
        return;
    HoldBackKey().EndWith(Token()).Forget();
    LateDraw::Forget();
    SoundUtility::PlayGachaResultSE(int(BestOf(AllDrawn(Argument().draw.result))));
}

}
