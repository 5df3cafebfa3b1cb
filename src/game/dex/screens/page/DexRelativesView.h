#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/TemplateRef.h"

namespace critters {

class DexSquareView;

// A heading above the squares of related species: the ancestors of a species, or its merges. The squares are pooled.
class DexRelativesView final : public Component {
public:
	// Returns this many visible squares from the object pool. With a count of 0, the heading is hidden too.
	std::vector<Ref<DexSquareView>> GetPoolCards(std::size_t count);
	IEventBinder<Ref<DexSquareView>>& onCardCreated() { return cardCreated; }

	void List(Members& m) override { m("grid", grid)("squareTemplate", squareTemplate); }

private:
	Ref<Object> grid;
	TemplateRef squareTemplate;
	std::vector<Ref<DexSquareView>> poolCards;
	BindableEvent<Ref<DexSquareView>> cardCreated{true};
};

} // namespace critters
