#pragma once

#include "game/ui/controllers/IViewController.h"
#include "game/ui/controllers/ViewControllerContext.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/scene/Component.h"

namespace critters {

class IconCacheProvider;

// Loads the template of a view, instantiates it and keeps its visibility; on disposal it cancels all tasks and destroys
// the view. This part is independent of the view's class: screens derive from ViewController<TView>.
class ViewControllerBase : public Owned, public virtual IViewController {
public:
	~ViewControllerBase() override;

	using IViewController::Load;
	Task<bool> Load(Ref<Object> parent, CancellationToken cancellation) override;
	// Runs OnLoadComplete for the present view once more, without waiting for it.
	void ForceInitialize(CancellationToken cancellation) { OnLoadComplete(std::move(cancellation)).Forget(); }
	bool loaded() const override { return loaded_; }

	void ParentTo(Ref<Object> parent, bool worldPositionStays) override;
	void SetSiblingIndex(int index) override;
	void Enable() override { SetEnabled(true); }
	void Disable() override { SetEnabled(false); }
	bool enabled() const override { return !disabled; }

	// Never throws: exceptions of derived classes are logged. The view is destroyed one frame later.
	void Dispose() override;
	bool disposed() const { return disposed_; }
	// Cancelled when the controller is disposed. Pass it to everything that the screen awaits.
	CancellationToken disposeToken() const { return disposeTokenSource.token(); }

	// The address of the template: the view's name, unless a controller says otherwise.
	virtual std::string viewAddress() const;
	// Null while there is no view.
	Ref<Object> viewObject() const { return viewObject_; }
	// The name of the controller's own class, for logs only.
	std::string className() const;

protected:
	// The component type that is looked up in the template, and the typed reference to store the view in.
	struct ViewSlot {
		const ComponentType& type;
		const ComponentType::Cast& cast;
		RefBase& reference;
	};
	ViewControllerBase(ViewControllerContext& context, ViewSlot slot);

	// Called before the template is loaded.
	virtual Task<> PreLoad(CancellationToken) { co_return; }
	// Called once the view exists. The place to fill it and to bind its events and those of the caches.
	virtual Task<> OnLoadComplete(CancellationToken) { co_return; }
	// Called once, before the disposables are disposed. There may be no view: it was destroyed, or never loaded.
	virtual void OnDispose() {}
	virtual void DisposeView();

	// Takes an existing view in place of a new one.
	void SetView(Component& component);
	Task<> AdoptView(Ref<Component> component, CancellationToken cancellation, bool destroyViewOnDispose);

	// Field injection: `StoreService& storeService = Inject();` gets the singleton from the container.
	struct Injection {
		Scope& scope;
		template<class T>
		operator T&() const {
			return scope.Reference<T>();
		}
	};
	Injection Inject() const { return {resolver}; }

	// Disposes a child controller, handle or token together with this controller, and hands it back.
	template<class T>
	std::shared_ptr<T> Own(std::shared_ptr<T> child) {
		KeepUntilDisposed(child);
		return child;
	}
	// Disposes the child with this controller, and loads it. Returns false for null, as for a failed load.
	Task<bool> LoadChild(std::shared_ptr<IViewController> child, Ref<Object> parent, CancellationToken cancellation);

	// Loads several children in parallel. Their views become the parent's first children, in the given order.
	using Children = std::vector<std::shared_ptr<IViewController>>;
	Task<> LoadChildren(Children backToFront, Ref<Object> parent, CancellationToken cancellation);

	// The icon cache of this controller.
	IconCacheProvider& iconCacheProvider();

	ViewControllerContext& context;
	Scope& resolver;
	Analytics& analytics;
	IRemoteConfig& remoteConfig;
	ViewControllerFactory& viewControllerFactory;
	PopupFactory& popupFactory;
	Disposables disposables;

private:
	Task<bool> InstantiateView(Ref<Object> parent, CancellationToken cancellation);
	bool ReportCancelledLoad() const;
	void SetEnabled(bool enabled);
	void KeepUntilDisposed(std::shared_ptr<IDisposable> child);
	void CheckViewControllerLeak();

	const ViewSlot slot;
	CancellationSource disposeTokenSource;
	Token leakCheck;
	Ref<Object> viewObject_;
	std::shared_ptr<IconCacheProvider> icons;
	bool loaded_ = false;
	bool disabled = false;
	bool dontDestroyViewOnDispose = false;
	bool disposalBegun = false;
	bool disposed_ = false;
};

} // namespace critters
