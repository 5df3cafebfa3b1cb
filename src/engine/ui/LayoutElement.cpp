/*
 * Holds a minimum and a preferred size and reports real changes to Layout. Enabling and disabling
 * report too, because Rectangle ignores a disabled element when it measures.
 */
#include "engine/ui/LayoutElement.h"

#include "engine/ui/Layout.h"

void LayoutElement::List(Members& m) { m("minimum", minimum_)("preferred", preferred_); }

void LayoutElement::SetMinimum(Vector2 size) {
	if (minimum_ == size) return;
	minimum_ = size;
	Layout::WishChanged(*this);
}

void LayoutElement::SetPreferred(Vector2 size) {
	if (preferred_ == size) return;
	preferred_ = size;
	Layout::WishChanged(*this);
}

void LayoutElement::OnEnabled() { Layout::WishChanged(*this); }

void LayoutElement::OnDisabled() { Layout::WishChanged(*this); }
