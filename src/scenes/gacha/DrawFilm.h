// The film around a draw. It knows from the beginning who comes, and a touch never changes that.
#pragma once

#include "platform/content/Animator.h"
#include "platform/ui/Button.h"
#include "scenes/gacha/Drawn.h"
#include "ui/kit/AttributeMark.h"
#include "ui/kit/Label.h"
#include "ui/kit/LivingPicture.h"
#include "ui/kit/RowList.h"

namespace ziz {

/// Somebody far away in the night: his light tells how rare he is.
class AnswerLight : public Component
{
public:
    void Place(int index, int count);
    void Show(Rarity rarity);

private:
    Ref<Image> rays, halo, disc;
    Ref<RowList<Image>> dots;

    FIELDS(AnswerLight, rays, halo, disc, dots)
};

/// He stands before the player and speaks.
class Arrival : public Component
{
public:
    void Show(Drawn const& drawn);

private:
    void OnUpdate() override;
    void ShowSpeech(Master::CharacterRecord const* pilot);

    Ref<LivingPicture> person;
    Ref<Image> machine, rays, glow, letters;
    Ref<AttributeMark> attribute;
    Ref<Text> unitName, measures, speech, speaker;
    Ref<SceneObject> isNew, bubble;
    Ref<Label> material;

    FIELDS(Arrival, person, machine, rays, glow, letters, attribute, unitName, measures, speech, speaker, isNew, bubble, material)
};

class DrawFilm : public Component
{
public:
    /// Who was won in a battle needs no call into the night, and doesn't wait for a touch.
    void Prepare(std::vector<Drawn> drawn, bool isAfterBattle);
    /// Ends with the last arrival, or when the player skips the rest.
    Task<> Play();

private:
    Task<> FetchFigures();
    Task<> Signal();
    Task<> Answer();
    Task<> Dark(Drawn const& drawn);
    Task<> Arrive(size_t index);

    void Begin(Ref<SceneObject> const& act);
    /// Until a touch, or for so many seconds; 0: as long as the player likes.
    Task<> Wait(double seconds);

    std::vector<Drawn> units;
    std::vector<std::shared_ptr<Sprite const>> figures;
    bool isAfterBattle = false;
    bool isRising = false;   ///< one light begins lower than it is
    bool isTouched = false;
    bool isSkipped = false;

    Ref<Animator> acts;
    Ref<SceneObject> signal, answer, dark, arrival, dawn;
    Ref<RowList<AnswerLight>> lights;
    Ref<Text> coming;
    Ref<Image> shadow;
    std::vector<Ref<SceneObject>> lamps;
    Ref<Arrival> arrived;
    Ref<Label> number;
    Ref<Button> next, skipButton;

    FIELDS(DrawFilm, acts, signal, answer, dark, arrival, dawn, lights, coming, shadow, lamps, arrived, number, next, skipButton)
};

}
