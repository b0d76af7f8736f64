#include "battle/enemies/EnemyLook.h"

#include "battle/BattleContext.h"
#include "battle/effects/Highlight.h"
#include "platform/world/ModelInstance.h"

namespace ziz::Battle {

namespace {

constexpr float RiseTime = 0.4f, FlashTime = 0.07f;

}

EnemyLook::EnemyLook(BattleContext const& battle, EnemyStats const& stats, std::string_view model, Motion& motion) : height(float(stats.master->height))
{
    if (!battle.world)
        return;
    auto& object = battle.world->AddChild(std::string(model));
    body = object;
    object.SetActive(false);
    object.tag = "Enemy";
    object.layer = LayerNumber("Enemy");
    agent = object.Add<NavigationAgent>();
    agent->radius = stats.Radius();
    agent->priority = GetPriority(int(stats.master->weight));

    auto& shown = object.AddChild("Model");
    figure = shown;
    shown.transform.localScale = glm::vec3(stats.ModelScale());
    shown.Add<ModelInstance>().SetModel(Model::Load(ModelFile(model)));
    motion.Show(shown.Add<Animator>());
}

EnemyLook::~EnemyLook()
{
    if (body)
        body->Destroy();
}

void EnemyLook::SwitchAgent(bool isOn)
{
    if (agent)
        agent->SetEnabled(isOn);
}

void EnemyLook::Appear(glm::vec3 position, glm::vec3 forward)
{
    risenFor = flashFor = 0;
    if (!body)
        return;
    Place(position, forward, glm::vec3(0), {1, 0, 0, 0});
    agent->SetEnabled(true);
    figure->SetActive(true);
    body->SetActive(true);
    figure->Get<ModelInstance>()->properties.Clear();
    Highlight(SkillHighlightType::None);
}

bool EnemyLook::HasRisen() const { return risenFor >= RiseTime; }

void EnemyLook::Update(float seconds)
{
    risenFor += seconds;
    if (flashFor > 0 && (flashFor -= seconds) <= 0)
        Battle::Highlight(body.Get(), SkillHighlightType::None);
}

void EnemyLook::Place(glm::vec3 position, glm::vec3 forward, glm::vec3 lift, glm::quat const& tilt)
{
    if (!body)
        return;
    auto const turn = glm::angleAxis(std::atan2(forward.x, forward.z), glm::vec3(0, 1, 0));
    body->transform.localPosition = position;
    body->transform.localRotation = turn;

    float const below = std::max(1 - risenFor / RiseTime, 0.0f);
    lift.y -= below * below * height * 1.5f;
    figure->transform.localPosition = glm::inverse(turn) * lift;
    figure->transform.localRotation = tilt;
}

void EnemyLook::Die(bool isCut)
{
    if (!figure)
        return;
    figure->Get<ModelInstance>()->properties.Set("glow", Color(0.12f, 0.1f, 0.14f, 1));
    if (isCut)
        Stain(*figure, MostStains);
}

void EnemyLook::HideModel()
{
    if (figure)
        figure->SetActive(false);
}

void EnemyLook::SetHidden(bool isHidden)
{
    if (body)
        body->SetActive(!isHidden);
}

void EnemyLook::Hold(bool isHeld)
{
    if (!body || std::exchange(this->isHeld, isHeld) == isHeld)
        return;
    for (auto* effect : body->GetAllInChildren<Effect>())
        effect->Hold(isHeld);
}

/// While a skill's region is chosen, it would hardly end.
void EnemyLook::Flash()
{
    if (!figure || highlight != SkillHighlightType::None)
        return;
    flashFor = FlashTime;
    figure->Get<ModelInstance>()->properties.Set("flash", Color(1, 1, 1, 0.75f));
}

void EnemyLook::Highlight(SkillHighlightType type)
{
    if (std::exchange(highlight, type) == type)
        return;
    flashFor = 0;
    Battle::Highlight(body.Get(), type);
}

}
