#include "battle/units/Motion.h"

#include "platform/content/ContentFile.h"
#include "platform/world/Model.h"

namespace ziz::Battle {

std::filesystem::path ModelFile(std::string_view model)
{
    auto const isPlain = [](char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; };
    if (model.empty() || !std::ranges::all_of(model, isPlain))
        throw std::runtime_error(fmt::format("\"{}\" is no name of a model.", model));
    return ContentPath(fmt::format("world/models/{}.tree", model));
}

std::shared_ptr<AnimatorController const> MotionsOf(std::string_view model)
{
    static std::map<std::string, std::shared_ptr<AnimatorController const>, std::less<>> known;
    if (auto const found = known.find(model); found != known.end())
        return found->second;
    auto const file = Model::Load(ModelFile(model))->motions;
    return known[std::string(model)] = file.empty() ? nullptr : AnimatorController::Load(ContentPath(file));
}

void Motion::Show(Animator& wanted)
{
    picture = wanted;
    wanted.SetController(states);
    if (state)
        wanted.Play(state->name);
    UpdatePicture();
}

void Motion::UpdatePicture() const
{
    if (picture)
        picture->speed = isFrozen ? 0 : pace;
}

void Motion::Play(std::string_view name, float wantedPace)
{
    state = states ? states->Find(name) : nullptr;
    time = 0;
    pace = wantedPace;
    ++changes;
    if (picture && state)
        picture->Play(name);
    UpdatePicture();
}

void Motion::Keep(std::string_view name, int weaponKind, float wantedPace)
{
    auto const special = fmt::format("{}_{}", name, weaponKind);
    std::string_view const wanted = Has(special) ? std::string_view(special) : name;
    if (Name() != wanted)
        Play(wanted, wantedPace);
    else
        SetPace(wantedPace);
}

void Motion::SetPace(float wanted)
{
    if (std::exchange(pace, wanted) != wanted)
        UpdatePicture();
}

void Motion::Freeze(bool wanted)
{
    if (std::exchange(isFrozen, wanted) != wanted)
        UpdatePicture();
}

void Motion::Step(float seconds)
{
    if (!state || isFrozen)
        return;
    double const from = time;
    time += double(seconds) * pace;
    int const change = changes;
    state->SendEvents(from, time, state->loop, [&](AnimationEvent const& event) {
        if (onEvent)
            onEvent(event);
        return changes == change;
    });
}

}
