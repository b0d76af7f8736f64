// The ground of a quest's map, what lies on it and who stands there.
#pragma once

#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "rules/map/MapPlay.h"
#include "scenes/simulation/MapPieces.h"

namespace ziz {

class MapField : public Component
{
public:
    void Show(data::rt::SimulationMap& shown, Simulation::MapPlay const& play);
    /// The squares rise from the dark, then the ways between them appear.
    Task<> Open();

    /// Which squares the chosen squad reaches, what has been taken, and how the pieces are.
    void Refresh(Simulation::MapPlay const& play);

    Tween Move(Simulation::Piece piece, int square, Simulation::Standing standing, float seconds);
    Task<> Swap(Simulation::Piece one, Simulation::Piece other, float seconds);
    /// It flickers first, unless nobody is to wait for it.
    Task<> Remove(Simulation::Piece piece, bool isAtOnce);
    Task<> Heal(int squad, float seconds) const { return squads.at(squad)->Heal(seconds); }
    /// In the screen's middle it is 0, 0.
    glm::vec2 PlaceOf(int square, Simulation::Standing standing = Simulation::Standing::Middle) const;

    Event<int> onTouch, onHold;  ///< with the square

private:
    Image& Put(Ref<Image> const& original, SceneObject& layer, glm::vec2 place);
    void ShowWay(SceneObject& layer, glm::vec2 middle, float degrees, float length, Color const& color);
    void ShowWilderness();
    void ShowSquares();
    void ShowPieces(Simulation::MapPlay const& play);
    SceneObject* Find(Simulation::Piece piece) const;
    /// Only who is on the map.
    void Turn(Simulation::Piece piece, float way) const;

    data::rt::SimulationMap* map = nullptr;
    float zoom = 1;
    std::vector<Ref<SceneObject>> squares;
    std::map<int, Ref<SceneObject>> items;  ///< by the square on which they lie
    std::map<int, Ref<SquadPiece>> squads;
    std::map<int, Ref<EnemyPiece>> enemies;

    Ref<SceneObject> ground, ways, marks, things, pieces, touches;
    Ref<Image> plain, rock, city, water, start, way, mark, story, item, nest;

    FIELDS(MapField, ground, ways, marks, things, pieces, touches, plain, rock, city, water, start, way, mark, story, item, nest)
};

}
