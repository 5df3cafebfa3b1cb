#pragma once

#include "game/shell/LoadOverlayView.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/tasks/Cancellation.h"

namespace critters {

// The loading overlay for calls to the backend or the platform. It blocks the screen until all operations are closed,
// each by its caller or by its timeout.
//
//     const Token operation = loadOverlay.AddOperation(TimeSpan::FromSeconds(10));
//     co_await storeService.Purchase(product, disposeToken());
//     operation->Dispose();
class LoadOverlayViewController final : public Owned, public IDisposable {
public:
	explicit LoadOverlayViewController(LoadOverlayView& view) : view(&view) {}

	// Disposing the token closes the operation.
	Token AddOperation(TimeSpan timeout);
	void Show();
	void Hide();
	// Cancels the timeouts.
	void Dispose() override { disposeTokenSource.Cancel(); }

private:
	void RemoveOperation();

	const Ref<LoadOverlayView> view;
	int openOperations = 0;
	CancellationSource disposeTokenSource;
};

} // namespace critters
