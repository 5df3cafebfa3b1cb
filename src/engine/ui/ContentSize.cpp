/*
 * Switching this component on makes Layout measure its object anew.
 */
#include "engine/ui/ContentSize.h"

#include "engine/ui/Layout.h"

void ContentSize::List(Members& m) { m("width", width)("height", height); }

void ContentSize::OnEnabled() { Layout::InvalidateMeasure(*this); }
