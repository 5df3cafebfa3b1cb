#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Ref.h"

namespace critters {

// A cell that is bound to a data record. Lists call Setup whenever they reuse the cell for another one.
template<class Data>
class IDataSetup {
public:
	virtual void Setup(const Data& data) = 0;

protected:
	~IDataSetup() = default;
};

// A cell that raises an event when it is pressed.
template<class Cell>
class IPressHandler {
public:
	virtual IEventBinder<Ref<Cell>>& onPress() = 0;

protected:
	~IPressHandler() = default;
};

} // namespace critters
