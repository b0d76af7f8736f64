#include "scenes/gacha/DrawFilm.h"

#include "app/backkey/BackKeyManager.h"
#include "app/sound/SoundUtility.h"
#include "data/pictures/PicturePaths.h"
#include "framework/assets/ExternalResources.h"
#include "platform/Clock.h"
#include "ui/kit/Marks.h"
#include "utility/Random.h"

namespace ziz {

CONTENT_COMPONENT(AnswerLight)
CONTENT_COMPONENT(Arrival)
CONTENT_COMPONENT(DrawFilm)

namespace {

/// A pilot or a machine, standing.
std::string FigureOf(data::rt::ItemContainer const& unit)
{
    if (auto const* pilot = unit.Character())
        return PicturePaths::Triumph(*pilot, PilotPicture::Stand);
    auto const* zur = unit.Zur();
    return zur ? PicturePaths::Zur(*zur, ZurPicture::Illust) : PicturePaths::Icon(unit);
}

Color Shining(Rarity rarity, float alpha)
{
    auto color = Marks::LineColor(rarity);
    color.a = alpha;
    return color;
}

Rarity Lower(Rarity rarity) { return Rarity(std::max(int(rarity) - 1, int(Rarity::N))); }

}

void AnswerLight::Place(int index, int count)
{
    constexpr float apart = 204, wave = 56;
    Object().transform.rect->SetAnchoredPosition({(float(index) - float(count - 1) / 2) * apart, float(1 - index % 3) * wave});
}

void AnswerLight::Show(Rarity rarity)
{
    constexpr float halos[] = {200, 260, 400, 760}, discs[] = {44, 56, 76, 116};
    auto const level = size_t(std::clamp(int(rarity), 1, 4)) - 1;
    auto const color = Marks::LineColor(rarity);
    halo->rect.SetSize(glm::vec2(halos[level]));
    halo->SetColor(color);
    disc->rect.SetSize(glm::vec2(discs[level]));
    rays->SetActive(rarity == Rarity::SSR);
    dots->Show(std::views::iota(size_t(0), level + 1), [&](Image& dot, size_t) { dot.SetColor(color); });
}

void Arrival::Show(Drawn const& drawn)
{
    auto const* pilot = drawn.unit.Character();
    person->SetActive(pilot != nullptr);
    machine->SetActive(!pilot);
    person->ShowNobody();  // else the one before him would bear his name for a moment
    if (pilot)
        person->Show(FigureOf(drawn.unit));
    else
        ExternalResources::Show(machine, FigureOf(drawn.unit)).Forget();

    rays->SetActive(drawn.rarity >= Rarity::SR);
    rays->SetColor(Shining(drawn.rarity, 0.35f));
    glow->SetColor(Shining(drawn.rarity, 0.45f));
    letters->SetSprite(Marks::Letters(drawn.rarity));
    attribute->SetActive(pilot != nullptr);
    if (pilot)
        attribute->Show(pilot->attribute, pilot->attributeCoef);
    unitName->SetText(drawn.unit.Name());
    auto const* zur = drawn.unit.Zur();
    measures->SetText(zur ? fmt::format("{}　{}　{}", zur->modelNumber(), zur->deploymentYear(), zur->overallHeight()) : "");
    isNew->SetActive(drawn.isNew);
    material->SetText(drawn.instead.itemId > 0 ? fmt::format("{} ×{}", drawn.instead.Name(), drawn.instead.amount) : "");
    ShowSpeech(pilot);
}

void Arrival::ShowSpeech(Master::CharacterRecord const* pilot)
{
    SoundUtility::StopCV();
    bubble->SetActive(pilot && !pilot->Message().empty());
    if (!pilot)
        return;
    speech->SetText(pilot->Message());
    speaker->SetText(pilot->Name());
    SoundUtility::PlayGachaCV(pilot->characterId);
}

void Arrival::OnUpdate() { person->isTalking = SoundUtility::IsPlayGachaCV(); }

void DrawFilm::Prepare(std::vector<Drawn> drawn, bool isWon)
{
    units = std::move(drawn);
    isAfterBattle = isWon;
    isRising = !isWon && BestOf(units) >= Rarity::SR && RandomUtility::RandomInRange(0.f, 1.f) < 0.5f;
    for (auto const& act : {signal, answer, dark, arrival, dawn})
        act->SetActive(false);
    next->onClick.Subscribe(*this, [this] { isTouched = true; });
    skipButton->onClick.Subscribe(*this, [this] { isSkipped = true; });
    BackKeyManager::Instance().SetHandler(*this, BackKeyOrder::AboveWindows, [this] { return isTouched = true; });
}

/// So that nobody has to be waited for when he arrives.
Task<> DrawFilm::FetchFigures()
{
    for (auto const& drawn : units)
    {
        auto const figure = co_await ExternalResources::LoadAsset<Sprite>(FigureOf(drawn.unit));
        figures.push_back(figure);
    }
}

Task<> DrawFilm::Play()
{
    FetchFigures().EndWith(Token()).Forget();
    if (!isAfterBattle)
        co_await Signal();
    if (!isSkipped)
        co_await Answer();
    for (size_t i = 0; i < units.size() && !isSkipped; ++i)
    {
        if (units[i].rarity == Rarity::SSR)
            co_await Dark(units[i]);
        if (!isSkipped)
            co_await Arrive(i);
    }
    SoundUtility::StopGachaPerformanceSE();
    SoundUtility::StopGachaAppearanceSE();
    SoundUtility::StopCV();
}

void DrawFilm::Begin(Ref<SceneObject> const& act)
{
    for (auto const& other : {signal, answer, dark, arrival})
        other->SetActive(other == act);
    dawn->SetActive(act == arrival);
}

Task<> DrawFilm::Wait(double seconds)
{
    isTouched = false;
    auto const end = GetClock().unscaledTime + seconds;
    std::function<bool()> const isOver = [this, seconds, end] { return isTouched || isSkipped || (seconds > 0 && GetClock().unscaledTime >= end); };
    co_await Until(isOver);
}

/// The player lights the lamp of the tower; after a while it lights itself.
Task<> DrawFilm::Signal()
{
    constexpr double patience = 6, burning = 1.4;
    Begin(signal);
    acts->Play("Signal");
    co_await Wait(patience);
    if (isSkipped)
        co_return;
    SoundUtility::PlayGachaPerformanceSE(isRising, int(BestOf(units)), true);
    acts->Play("Lit");
    co_await Wait(burning);
}

Task<> DrawFilm::Answer()
{
    constexpr double looking = 1.6, arriving = 2;
    Begin(answer);
    acts->Play("Answer");
    auto const best = BestOf(units);
    auto const rising = size_t(std::ranges::find(units, best, &Drawn::rarity) - units.begin());
    auto const show = [&](bool isRisen) {
        lights->Show(std::views::iota(size_t(0), units.size()), [&](AnswerLight& light, size_t i) {
            light.Place(int(i), int(units.size()));
            light.Show(i == rising && isRising && !isRisen ? Lower(units[i].rarity) : units[i].rarity);
        });
    };
    coming->SetText(units.size() > 1 ? fmt::format("{}の灯りがこちらへ向かっています。", units.size()) : "灯りがこちらへ向かっています。");
    show(false);
    SoundUtility::PlayGachaPerformanceSE(isRising, int(best), false);
    co_await Wait(looking);
    show(true);
    if (!isSkipped)
        co_await Wait(arriving);
}

/// Before the rarest the lights go out, then four lamps come on, one by one.
Task<> DrawFilm::Dark(Drawn const& drawn)
{
    constexpr double each = 0.55, last = 0.7;
    Begin(dark);
    acts->Play("Dark");
    ExternalResources::Show(shadow, FigureOf(drawn.unit)).Forget();
    for (auto const& lamp : lamps)
        lamp->SetActive(false);
    SoundUtility::PlayGachaAppearanceSE(int(drawn.rarity));
    for (auto const& lamp : lamps)
    {
        co_await Wait(each);
        if (isTouched || isSkipped)
            co_return;
        lamp->SetActive(true);
    }
    co_await Wait(last);
}

Task<> DrawFilm::Arrive(size_t index)
{
    constexpr double afterBattle = 8;
    auto const& drawn = units[index];
    Begin(arrival);
    acts->Play("Arrival");
    number->SetText(units.size() > 1 ? fmt::format("{}/{}", index + 1, units.size()) : "");
    if (drawn.rarity < Rarity::SSR)
        SoundUtility::PlayGachaAppearanceSE(int(drawn.rarity));
    SoundUtility::PlayGachaAppearanceRaritySE(int(drawn.rarity));
    arrived->Show(drawn);
    double const patience = isAfterBattle ? afterBattle : 0;
    co_await Wait(patience);
}

}
