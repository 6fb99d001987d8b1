// The only file that includes GLM. Our z axis points into the picture, so a yaw of +90 degrees turns +z to +x.
#ifndef TALLIVAR_GLM_H  // Not "#pragma once": it fails with a precompiled header from another worktree's cache.
#define TALLIVAR_GLM_H

#define GLM_FORCE_LEFT_HANDED
#define GLM_FORCE_CTOR_INIT
#include <glm/glm.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/quaternion.hpp>
#include <glm/gtc/type_ptr.hpp>

#endif
