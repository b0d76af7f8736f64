// What stands in front of what. Screens have order 0.
#pragma once

namespace ziz::CanvasOrder {

enum : int
{
    Story = 50,          ///< above the screen that tells it
    Banners = 60,        ///< what happens beside the screen
    Cover = 100,         ///< between two screens
    Movie = 180,
    Windows = 200,       ///< above the cover, so that nobody waits for an answer that can't be given
    Spotlight = 240,     ///< dims all but what a new player is to touch, in windows too
    Lessons = 250,       ///< what he is told there
    ErrorWindows = 300,
    LoadingIcon = 350,   ///< above the windows that wait for something
    Fade = 400,
    Touches = 450,
    LetterBox = 500,
};

}
