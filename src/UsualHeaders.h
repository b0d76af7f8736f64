// Precompiled for every folder above utility/: what most of their files include. It only saves time: include what you use.
#pragma once

#include "Common.h"
#include "platform/DateTime.h"
#include "platform/Event.h"
#include "platform/SceneObject.h"
#include "platform/content/Template.h"
#include "platform/content/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "utility/Numbers.h"
#include "utility/Sequences.h"
#include "utility/Singleton.h"
