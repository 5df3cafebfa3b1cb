/*
 * Multiplies its opacity into the painter's state, which scales the alpha of every colour packed
 * later: 0.5 inside 0.5 draws at 0.25.
 */
#include "velmora/engine/picture/Group.h"

#include "velmora/engine/picture/Painter.h"

#include <algorithm>

namespace velmora {

void Group::SetAlpha(float alpha) { alpha_ = std::clamp(alpha, 0.0f, 1.0f); }

void Group::List(Members& m) { m("alpha", alpha_)("blocksTouches", blocksTouches_)("interactable", interactable_); }

void Group::Surround(Painter& painter) { painter.state.alpha *= alpha_; }

} // namespace velmora
