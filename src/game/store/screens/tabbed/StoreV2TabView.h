#pragma once

#include "game/store/StoreTabType.h"
#include "game/ui/tabs/BaseTabView.h"
#include "velmora/engine/ui/Row.h"

namespace critters {

// The tab bar of the store, with FluidTabButtons.
class StoreV2TabView final : public BaseTabView<StoreTabType> {
public:
	Ref<Row> horizontalLayoutGroup;

	void List(Members& m) override {
		BaseTabView::List(m);
		m("horizontalLayoutGroup", horizontalLayoutGroup);
	}
};

} // namespace critters
