// The whole game: while it lives, frames play it.
#pragma once

namespace ziz {

class Game
{
public:
    Game();
    ~Game();
    Game(Game const&) = delete;
};

}
