#pragma once

#include "velmora/engine/scene/Object.h"

namespace velmora {

// Base of the views that a Scroller shows as rows.
class RowView : public Component {
public:
	// Which row it shows now, from 0; -1 while it waits to be used again.
	int dataIndex() const { return dataIndex_; }
	// The row's data may have changed.
	virtual void RefreshView() {}

private:
	friend class Scroller;

	int dataIndex_ = -1;
	Ref<RowView> sample;
};

} // namespace velmora
