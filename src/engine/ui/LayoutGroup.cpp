#include "engine/ui/LayoutGroup.h"

#include "engine/ui/Layout.h"

void LayoutGroup::List(Members& m) { m("padding", padding)("alignment", alignment)("scaleCounts", scaleCounts); }

void LayoutGroup::WishChanged() { Layout::WishChanged(*this); }

void LayoutGroup::OnEnabled() { WishChanged(); }

void LayoutGroup::OnDisabled() { WishChanged(); }
