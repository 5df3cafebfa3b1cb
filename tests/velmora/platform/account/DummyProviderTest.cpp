/*
 * Plays the user of the dummy provider's popup: cancels one login, confirms the next with an
 * address, then logs in a third time and expects the remembered address without a popup. Both
 * callbacks write to one list, so its order tells the whole story.
 */
#include "velmora/platform/account/providers/DummyProvider.h"
#include "kit/RecordingLog.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/platform/account/providers/DummyProviderLoginPopup.h"

#include <gtest/gtest.h>

TEST(DummyProviderTest, AsksForAnAddressAndRemembersIt) {
	TestFolder folder;
	RecordingLog log;
	Engine engine;
	const auto file = std::make_shared<FilePersistency>(
		Files::Join(folder.path(), "user.json"), std::make_shared<JsonSerializer>());
	const auto provider = Make<DummyProvider>(file);
	std::vector<std::string> answers;
	// Starts a login and steps the engine once so that the popup can appear. Returns null if none
	// was shown.
	const auto login = [&] {
		provider->Login([&](const PlayerInfoFromProvider& user) { answers.push_back(user.id); },
			[&](const std::string& problem) { answers.push_back(problem); });
		engine.Step(0.1);
		return engine.world.Find<DummyProviderLoginPopup>();
	};

	DummyProviderLoginPopup* popup = login();
	ASSERT_TRUE(popup);
	EXPECT_TRUE(Canvas::Holds(popup->object()));
	EXPECT_EQ(popup->title->text(), "Login into Dummy Email");
	EXPECT_TRUE(provider->IsWaitingLoginResponse());
	popup->cancel->Invoke();
	EXPECT_FALSE(provider->IsLogged() || provider->IsWaitingLoginResponse());

	popup = login();
	popup->email->SetText("ada@example.org");
	popup->confirm->Invoke();
	// The popup is gone as soon as confirm returns; no step lies between.
	EXPECT_FALSE(engine.world.Find<DummyProviderLoginPopup>());
	EXPECT_FALSE(login());
	EXPECT_EQ(answers, (std::vector<std::string>{"Canceled", "ada@example.org", "ada@example.org"}));
	// A new provider over the same persistence knows the user without a login.
	EXPECT_EQ(Make<DummyProvider>(file)->GetUserId(), "ada@example.org");
	EXPECT_FALSE(log.Has(LogKind::Exception) || log.Has(LogKind::Error));
}
