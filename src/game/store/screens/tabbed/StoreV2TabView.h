#pragma once

#include "engine/ui/Row.h"
#include "game/store/StoreTabType.h"
#include "game/ui/tabs/BaseTabView.h"

// The store's tab bar. Its buttons are FluidTabButtons.
class StoreV2TabView final : public BaseTabView<StoreTabType> {
public:
	Ref<Row> horizontalLayoutGroup;

	void List(Members& m) override {
		BaseTabView::List(m);
		m("horizontalLayoutGroup", horizontalLayoutGroup);
	}
};
