/*
 * Adds product cells to a store section board, each instantiated from a template under the board's
 * content parent.
 */
#pragma once

#include "game/store/screens/StoreSectionBoard.h"
#include "game/store/screens/tabbed/StoreProductCellV2.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

// A section of the tabbed store.
class StoreSectionViewV2 final : public StoreSectionBoard {
public:
	void Setup(const StoreSectionInfo& info, std::int64_t refreshCost) { SetupBoard(info, refreshCost); }
	StoreProductCellV2& CreateProductCell() {
		// The template must contain a StoreProductCellV2, because the result of Find is
		// dereferenced directly.
		return *productCellTemplate.Instantiate(&contentParent()).Find<StoreProductCellV2>();
	}

	void List(Members& m) override {
		StoreSectionBoard::List(m);
		m("productCellTemplate", productCellTemplate);
	}

private:
	TemplateRef productCellTemplate;
};

} // namespace critters
