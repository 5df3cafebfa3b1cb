#pragma once

#include "base/events/BindableEvent.h"
#include "engine/scene/Ref.h"

// A cell that a list fills from a record.
template<class Data>
class IDataSetup {
public:
	virtual void Setup(const Data& data) = 0;

protected:
	~IDataSetup() = default;
};

// A cell that tells when it is pressed.
template<class Cell>
class IPressHandler {
public:
	virtual IEventBinder<Ref<Cell>>& onPress() = 0;

protected:
	~IPressHandler() = default;
};
