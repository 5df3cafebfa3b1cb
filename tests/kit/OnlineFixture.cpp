/*
 * Keeps one platform at a time on the simulated engine and steps that engine until a condition
 * holds, so that a test can sign in or await a task as a plain sequence of calls.
 */
#include "kit/OnlineFixture.h"

#include "velmora/platform/device/IPlatformIdentification.h"

OnlineFixture::~OnlineFixture() {
	if (platform) platform->Dispose();
}

VelmoraPlatformBuilder OnlineFixture::Builder() {
	return VelmoraPlatformBuilder(VelmoraPlatformOptions("project", PlatformEnvironment::Production));
}

std::shared_ptr<IVelmoraPlatform> OnlineFixture::Build(VelmoraPlatformBuilder builder) {
	if (platform) platform->Dispose();
	return platform = builder.Build();
}

std::shared_ptr<IVelmoraPlatform> OnlineFixture::SignIn(VelmoraPlatformBuilder builder) {
	// Shared with the handler, which may still be called after this method has returned or thrown.
	const auto result = std::make_shared<std::optional<PlatformAuthenticationResult>>();
	Build(builder.WithAuthenticationResultHandler([result](const auto&, const auto& each) { *result = each; }));
	WaitFor([result] { return result->has_value(); });
	if (const auto& error = (*result)->error) throw InvalidOperationException("Not signed in: " + error->message);
	return platform;
}

std::string OnlineFixture::accountId() const { return platform->identification->player()->accountId(); }

void OnlineFixture::WaitFor(const std::function<bool()>& condition) {
	// The engine advances only inside this call, one simulated second per frame.
	if (!StepUntil(engine, FrameLength, condition)) throw TimeoutException("The condition never held");
}
