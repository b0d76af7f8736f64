// Precompiled for every folder above app/: what nearly every screen includes. It only saves time: include what you use.
#pragma once

#include "UsualHeaders.h"
#include "app/scene/SceneBase.h"
#include "app/scene/SceneManager.h"
#include "app/window/DialogManager.h"
#include "framework/assets/ExternalResources.h"
