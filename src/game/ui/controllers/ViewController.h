#pragma once

#include "game/ui/controllers/ViewControllerBase.h"

namespace critters {

// Base of all view controllers: the controller holds the logic, while the view of class TView is passive. The template
// is the one named like TView. See "A screen" in the game's guide.
//
// TBase implements loading and disposing; popups have one of their own.
template<class TView, class TBase = ViewControllerBase>
class ViewController : public TBase {
public:
	// Tests false before the view is loaded and after it is destroyed.
	Ref<TView> view;

	// Replaces Load for a view that is part of another view's template. The view keeps its name and its parent.
	Task<> LoadWithView(Ref<TView> viewInstance, CancellationToken cancellation, bool destroyViewOnDispose) {
		return this->AdoptView(viewInstance, std::move(cancellation), destroyViewOnDispose);
	}

protected:
	// With an existing view, Load instantiates no template.
	explicit ViewController(ViewControllerContext& context, Ref<TView> viewInstance = nullptr)
		: TBase(context, {ComponentTypeOf<TView>(), CastTo<TView>(), view}) {
		if (viewInstance) this->SetView(*viewInstance);
	}
};

} // namespace critters
