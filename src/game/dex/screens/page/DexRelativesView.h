#pragma once

#include "base/events/BindableEvent.h"
#include "engine/scene/Component.h"
#include "engine/scene/TemplateRef.h"

class DexSquareView;

// A heading above the squares of related species: those that one was merged from, or its merges. Squares are made when
// first needed and serve every later page.
class DexRelativesView final : public Component {
public:
	// So many squares, shown. Without any, the heading is hidden too.
	std::vector<Ref<DexSquareView>> GetPoolCards(std::size_t count);
	IEventBinder<Ref<DexSquareView>>& onCardCreated() { return cardCreated; }

	void List(Members& m) override { m("grid", grid)("squareTemplate", squareTemplate); }

private:
	Ref<Object> grid;
	TemplateRef squareTemplate;
	std::vector<Ref<DexSquareView>> poolCards;
	BindableEvent<Ref<DexSquareView>> cardCreated{true};
};
