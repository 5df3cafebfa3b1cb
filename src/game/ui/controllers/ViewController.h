#pragma once

#include "game/ui/controllers/ViewControllerBase.h"

// The controller of a view of class TView: it holds the logic, the view only shows. The template is found by the name
// under which TView is registered. See "A screen" in the game's guide.
//
// TBase is the machinery beneath; popups have one of their own.
template<class TView, class TBase = ViewControllerBase>
class ViewController : public TBase {
public:
	// False until the view is loaded, and again once it is destroyed.
	Ref<TView> view;

	// In place of Load, for a view that stands in another template: it keeps its name and its parent.
	Task<> LoadWithView(Ref<TView> viewInstance, CancellationToken cancellation, bool destroyViewOnDispose) {
		return this->AdoptView(viewInstance, std::move(cancellation), destroyViewOnDispose);
	}

protected:
	// With a view that exists already, Load needs no template.
	explicit ViewController(ViewControllerContext& context, Ref<TView> viewInstance = nullptr)
		: TBase(context, {ComponentTypeOf<TView>(), CastTo<TView>(), view}) {
		if (viewInstance) this->SetView(*viewInstance);
	}
};
