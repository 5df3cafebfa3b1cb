#pragma once

#include "velmora/engine/scene/Ref.h"

#include <string_view>

namespace velmora {

class Object;

// Base of the components that can be cells of a RecyclingGrid, beside their base Component. The grid tells a cell where
// it stands before it has it filled.
class RecyclingCell {
public:
	// Which item it shows now; -1 outside a grid, and in the unused places of the last row.
	int dataIndex = -1;
	// Which round of an endless list it belongs to. A RecyclingGrid has only the round 0.
	int repeatIndex = 0;
	// The row that holds it.
	Ref<Object> containerTransform;

	// Cells with the same identifier can stand in for each other.
	virtual std::string_view GetCellTypeIdentifier() const = 0;
	// Cells of a higher priority are drawn over the others, where a list mixes several types.
	virtual int GetDrawPriority() const { return 0; }

protected:
	~RecyclingCell() = default;
};

} // namespace velmora
