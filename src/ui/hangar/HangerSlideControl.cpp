#include "ui/hangar/HangerSlideControl.h"

#include "platform/content/Animator.h"
#include "platform/content/ContentFile.h"
#include "platform/world/Effect.h"
#include "platform/world/ModelInstance.h"

namespace ziz {

CONTENT_COMPONENT(HangerSlideControl)

namespace {

constexpr std::string_view layer = "Hangar";
constexpr float craneDistance = 22.3f, slideSeconds = 1.3f, liftSeconds = 1.6f, liftHeight = 14;
Color const shaded{0.45f, 0.6f, 0.7f, 1};

SceneObject& AddModel(SceneObject& parent, std::string_view model)
{
    auto& object = parent.AddChild(std::string(model));
    object.layer = LayerNumber(layer);
    object.Add<ModelInstance>().SetModel(Model::Load(ContentPath(fmt::format("world/models/{}.tree", model))));
    return object;
}

Camera& AddCamera(SceneObject& parent, glm::vec3 eye, glm::vec3 lookAt)
{
    auto& object = parent.AddChild("Camera");
    object.transform.localPosition = eye;
    object.transform.localRotation = glm::quatLookAtLH(glm::normalize(lookAt - eye), glm::vec3(0, 1, 0));
    auto& camera = object.Add<Camera>();
    camera.layers = {layer};
    camera.stage = StageData::Load(ContentPath("world/stages/hangar.tree"));
    camera.target = std::make_shared<CameraPicture>(glm::ivec2(16));
    return camera;
}

/// The light before a machine's eyes.
void AddEyes(SceneObject& head, Master::ZurModelRecord const& look)
{
    auto& eyes = head.AddChild("Eyes");
    eyes.layer = LayerNumber(layer);
    eyes.transform.localPosition = look.EffectPosition();
    auto& effect = eyes.Add<Effect>();
    effect.name = "Eyes";
    effect.tint = look.EffectColor();
    effect.Play();
}

}

void ZURHangar::Hang(Master::ZurRecord const& zur, Master::WeaponRecord const& weapon)
{
    if (load)
        load->Destroy();
    auto const& look = OrDefault(Master::ZurModelMaster::GetById(zur.modelId));
    if (look.model.empty())
        return;
    load = AddModel(*carriage, look.model);
    load->transform.localRotation = glm::angleAxis(glm::radians(168.f), glm::vec3(0, 1, 0));
    auto& machine = *load->Get<ModelInstance>();
    machine.properties.Set("glow", Color(look.EffectColor()));
    if (auto* head = machine.Node("Head"))
        AddEyes(*head, look);
    load->Add<Animator>().Play("Hangerhook");
    auto const& arm = OrDefault(Master::WeaponModelMaster::GetById(weapon.modelId)).model;
    if (auto* hand = machine.Node("WeaponAttach_R"); hand && !arm.empty())
        AddModel(*hand, arm);
}

/// The world has its own objects: those of widgets are measured in pixels.
void HangerSlideControl::Build()
{
    if (hall)
        return;
    auto& made = SceneTree::Persistent().Add("Hangar");
    hall = made;
    Object().GetOrAdd<WorldImage>().camera = AddCamera(made, eye, lookAt);
    for (auto& crane : m_ZURHangars)
        crane.carriage = AddModel(made, "hangar_crane");
    Place(1);
    ShadeOthers();
}

void HangerSlideControl::OnEnable()
{
    Build();
    hall->SetActive(true);
}

/// A narrower screen shows as much from side to side, and more above and below.
void HangerSlideControl::OnUpdate()
{
    constexpr float usual = 2436.f / 1125, angle = 34;
    auto const& image = *Object().Get<WorldImage>();
    auto const size = image.rect.Size();
    float const narrow = size.x > 0 ? std::max(1.f, usual * size.y / size.x) : 1;
    image.camera->fieldOfView = glm::degrees(2 * std::atan(narrow * std::tan(glm::radians(angle / 2))));
}

void HangerSlideControl::OnDisable()
{
    if (hall)
        hall->SetActive(false);
}

void HangerSlideControl::OnDestroy()
{
    if (hall)
        hall->Destroy();
}

void HangerSlideControl::SetupZur(int crane, data::rt::ZUR const& zur)
{
    Build();
    m_ZURHangars.at(size_t(crane)).Hang(zur.MasterRow(), zur.GetWeapon()->MasterRow());
    ShadeOthers();
}

/// A crane that leaves the hall at one side comes in again at the other. It pulls up what it showed, and the next lets its own down.
void HangerSlideControl::Slide(int way)
{
    if (sliding.IsRunning())
        return;
    lifting.Complete();
    auto& left = *m_ZURHangars[size_t(std::exchange(currentCrane, craneIdx(way)))].carriage;
    cameFrom = way;
    ShadeOthers();
    sliding = TweenValue(*this, 0, 1, slideSeconds, [this, &left](float share) {
        Place(share);
        left.transform.localPosition.y = liftHeight * share;
    }, {.ease = Ease::InOutCubic});
    StartCraneAnimation();
}

void HangerSlideControl::Place(float share)
{
    for (int offset = -1; offset <= 1; ++offset)
    {
        auto& carriage = *m_ZURHangars[size_t(craneIdx(offset))].carriage;
        float const rest = -float(offset) * craneDistance;
        carriage.transform.localPosition.x = rest - float(cameFrom) * craneDistance * (1 - share);
    }
}

/// The lamp is above the middle.
void HangerSlideControl::ShadeOthers()
{
    for (int crane = 0; crane < CraneCount; ++crane)
        for (auto* model : m_ZURHangars[size_t(crane)].carriage->GetAllInChildren<ModelInstance>())
            model->properties.Set("tint", crane == currentCrane ? White : shaded);
}

void HangerSlideControl::Lower(float share)
{
    Build();
    auto& carriage = *m_ZURHangars[size_t(currentCrane)].carriage;
    float const sway = 2.5f * std::sin(share * 9) * (1 - share);
    carriage.transform.localPosition.y = liftHeight * (1 - share);
    carriage.transform.localRotation = glm::angleAxis(glm::radians(sway), glm::vec3(0, 0, 1));
}

void HangerSlideControl::StartCraneAnimation()
{
    lifting = TweenValue(*this, 0, 1, liftSeconds, [this](float share) { Lower(share); }, {.ease = Ease::OutCubic});
}

void HangerSlideControl::CorrectCranePosition()
{
    sliding.Complete();
    lifting.Complete();
}

}
