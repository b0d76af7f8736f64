#include "scenes/battle/FieldHud.h"

#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "platform/content/Tween.h"
#include "platform/world/Camera.h"

namespace ziz {

namespace {

/// Hands on what the battle tells, as long as there is somebody to see it.
class Link final : public Battle::BattleHud
{
public:
    explicit Link(FieldHud& hud) : hud(hud) {}

    void PopDamage(glm::vec3 place, Battle::DamageResult const& result, bool isTakenByUnit) override
    {
        if (hud && result.ActualDamageValue > 0)
            hud->PopNumber(place, fmt::to_string(result.ActualDamageValue), isTakenByUnit ? "loss" : result.IsCritical ? "lamp" : "white");
    }
    void PopMiss(glm::vec3 place) override
    {
        if (hud)
            hud->PopNumber(place, "MISS", "mist");
    }
    void SetHPGauge(int unit, float share) override
    {
        if (auto* panel = hud ? hud->PanelOf(unit) : nullptr)
            panel->SetHp(share);
    }
    void SetPlayerAnim(int unit, bool isLed) override
    {
        if (auto* panel = hud ? hud->PanelOf(unit) : nullptr)
            panel->SetLed(isLed);
    }
    void SetEnemyHPGauge(Battle::IDamageApplicable const& enemy, int, int) override
    {
        if (hud)
            hud->ShowTarget(&enemy);
    }
    void HideEnemyHPGauge() override
    {
        if (hud)
            hud->ShowTarget(nullptr);
    }
    void ShowTime(std::optional<float> seconds) override
    {
        if (hud)
            hud->ShowTime(seconds);
    }

private:
    Ref<FieldHud> hud;
};

void Light(Button const& button, bool isOn)
{
    button.Object().Find("icon")->Get<Image>()->SetColor(*ParseColor(isOn ? "lamp" : "sand"));
}

}

void UnitPanel::Show(Battle::PlayerUnit const& unit)
{
    unitNumber = unit.UnitNumber();
    SetHp(float(unit.CurrentHp()) / float(std::max(unit.MaxHp(), 1)));
    SetLed(unit.IsPosession());
    auto const& pilot = unit.Stats().unit.character;
    if (!pilot || !pilot->isValid())
        return;
    pilotName->SetText(pilot->MasterData()->Name());
    ExternalResources::Show(portrait->FindDeep("icon")->Get<Image>(), PicturePaths::Pilot(*pilot->MasterData(), PilotPicture::IconM)).Forget();
}

void UnitPanel::SetHp(float share)
{
    hpGauge->Find("fill")->Get<Image>()->SetFillAmount(share);
}

void FieldHud::Show(Battle::BattleContext& shown)
{
    battle = &shown;
    pilots->onNewRow = [this](UnitPanel& panel) {
        panel.button->onClick.Subscribe(*this, [this, &panel] { battle->units->ChangePlayCharacter(panel.unitNumber); });
    };
    pilots->Show(battle->units->AllUnits(), [](UnitPanel& panel, Battle::PlayerUnit* unit) { panel.Show(*unit); });
    ShowTarget(nullptr);
    ShowTime(battle->time.UseTimeCount() ? std::optional(battle->time.RemainTime()) : std::nullopt);
    ListenToButtons();
    battle->hud = std::make_shared<Link>(*this);
    battle->input.isOverHud = [header = header, panels = Ref<Component>(pilots)](glm::vec2 pixel) {
        return header && panels && (header->transform.rect->Contains(pixel) || panels->Object().transform.rect->Contains(pixel));
    };
}

void FieldHud::ListenToButtons()
{
    pause->onClick.Subscribe(*this, [this] {
        isPaused = !isPaused;
        battle->time.SetPause(Battle::PauseReason::Menu, isPaused);
        Light(*pause, isPaused);
    });
    quick->onClick.Subscribe(*this, [this] {
        isQuick = !isQuick;
        battle->time.SetQuickPlay(isQuick);
        Light(*quick, isQuick);
    });
    autoMove->onClick.Subscribe(*this, [this] {
        battle->units->IsAutoMove = !battle->units->IsAutoMove;
        Light(*autoMove, battle->units->IsAutoMove);
    });
    Light(*autoMove, battle->units->IsAutoMove);
}

UnitPanel* FieldHud::PanelOf(int unit) const
{
    for (auto const& panel : pilots->Rows())
        if (panel->unitNumber == unit)
            return panel.Get();
    return nullptr;
}

void FieldHud::ShowTarget(Battle::IDamageApplicable const* enemy)
{
    target->SetActive(enemy);
    if (!enemy)
        return;
    enemyNameText->SetText(enemy->ObjectName());
    gauge->Find("fill")->Get<Image>()->SetFillAmount(float(enemy->CurrentHp()) / float(std::max(enemy->MaxHp(), 1)));
}

void FieldHud::ShowTime(std::optional<float> seconds)
{
    time->SetActive(seconds.has_value());
    if (seconds)
        timeCountDownFrame->SetText(fmt::to_string(int(std::ceil(*seconds))));
}

void FieldHud::PopNumber(glm::vec3 place, std::string text, std::string_view color)
{
    auto const* camera = battle->camera->View();
    if (!camera)
        return;
    auto const pixel = camera->ToPixel(place);
    if (pixel.z < 0)
        return;
    auto& number = LoadTemplate<Text>("kit/TitleText", *numbers);
    number.SetText(std::move(text));
    number.SetColor(*ParseColor(color));
    number.SetTouchable(false);
    number.rect.SetAnchoredPosition(numbers->transform.rect->ToLocal({pixel.x, pixel.y}));
    Rise(number).EndWith(Token()).Forget();
}

Task<> FieldHud::Rise(Ref<Text> number)
{
    auto const start = number->rect.AnchoredPosition();
    auto move = [number, start](float share) {
        if (!number)
            return;
        number->rect.SetAnchoredPosition(start + glm::vec2(0, 90 * share));
        number->SetAlpha(std::min(1.0f, 2 - 2 * share));
    };
    co_await TweenValue(*this, 0, 1, 0.7f, move);
    if (number)
        number->Object().Destroy();
}

}
