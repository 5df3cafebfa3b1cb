/*
 * Builds small object graphs through a Scope and checks what is shared, what a failure says and in
 * which order things end. The types below only give the constructors something to ask for, and
 * several write to one global list, so that the order of calls can be compared. Each test
 * registers types first and resolves them afterwards.
 */
#include "velmora/engine/injection/Container.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/tasks/Task.h"

#include <gtest/gtest.h>

namespace {

using Texts = std::vector<std::string>;
// Shared by every type here and emptied by the fixture's constructor, or one test would see the
// lines of another.
Texts events;

struct IFeature {
	virtual ~IFeature() = default;
	virtual std::string name() const = 0;
};
struct IReader {
	virtual ~IReader() = default;
};

struct Settings {
	int volume = 5;
};

struct Cache : Owned, IReader, IFeature, IDisposable {
	std::string name() const override { return "cache"; }
	void Dispose() override { events.push_back("cache disposed"); }
};
struct Store : Owned, IFeature, IStartHook, IAsyncStartHook {
	explicit Store(IReader& reader, std::shared_ptr<const Settings> settings) : reader(reader), settings(settings) {}
	std::string name() const override { return "store"; }
	void Start() override { events.push_back("store started"); }
	Task<> StartAsync(CancellationToken token) override {
		events.push_back(token.isCancelled() ? "cancelled" : "store starts");
		co_return;
	}
	IReader& reader;
	std::shared_ptr<const Settings> settings;
};
struct Temporary : Owned {};
struct Screen : Owned {
	// The title comes from the caller of Create, the other three arguments from the scope.
	Screen(std::string title, std::vector<std::shared_ptr<IFeature>> features, Store& store,
		std::shared_ptr<Temporary> own)
		: title(std::move(title)), features(std::move(features)), store(store), own(std::move(own)) {}
	std::string title;
	std::vector<std::shared_ptr<IFeature>> features;
	Store& store;
	std::shared_ptr<Temporary> own;
};

struct Missing;
struct Middle : Owned {
	explicit Middle(Missing&) {}
};
struct Top : Owned {
	explicit Top(Middle&) {}
};
struct Right;
struct Left : Owned {
	explicit Left(Right& right) : right(right) {}
	Right& right;
};
struct Right : Owned {
	explicit Right(Left&) {}
};
struct LazyRight : Owned {
	explicit LazyRight(Lazy<struct LazyLeft> left) : left(std::move(left)) {}
	Lazy<struct LazyLeft> left;
};
struct LazyLeft : Owned {
	explicit LazyLeft(LazyRight& right) : right(right) {}
	LazyRight& right;
};
struct Careless : Owned {
	explicit Careless(Temporary&) {}
};

class ContainerTest : public testing::Test {
protected:
	ContainerTest() { events.clear(); }
	// One test has already disposed the scope itself, so Dispose must bear a second call.
	// FreeReleased comes last, after the scope has let go of its objects.
	~ContainerTest() override {
		scope->Dispose();
		scope = nullptr;
		Owned::FreeReleased();
	}

	// Success gives "none", in which no expected words are found. An exception of another kind is
	// not caught and fails the test.
	template<class T>
	std::string FailureOf() {
		try {
			scope->Get<T>();
		} catch (const InvalidOperationException& error) {
			return error.message();
		}
		return "none";
	}

	std::shared_ptr<Scope> scope = Make<Scope>();
};

TEST_F(ContainerTest, HandsObjectsToEachOther) {
	scope->Instance(std::make_shared<Settings>());
	// As replaces the registration under the type itself, so TryGet<Cache> finds nothing below,
	// while AlsoAs keeps it, and Screen can ask for a Store&.
	scope->Singleton<Cache>().As<IReader, IFeature>();
	scope->Singleton<Store>().AlsoAs<IFeature, IStartHook, IAsyncStartHook>();
	scope->Transient<Temporary>();
	auto inner = Make<Scope>(scope);

	auto screen = inner->Create<Screen>("Shop");
	EXPECT_EQ(screen->title, "Shop");
	ASSERT_EQ(screen->features.size(), 2u);
	EXPECT_EQ(screen->features[0]->name(), "cache");
	EXPECT_EQ(dynamic_cast<IReader*>(screen->features[0].get()), &screen->store.reader);
	// A list holds both features in the order of registration, but a single request gets the last
	// one registered.
	EXPECT_EQ(inner->Get<IFeature>()->name(), "store");
	EXPECT_NE(inner->Get<Temporary>(), screen->own);
	EXPECT_EQ(inner->TryGet<Cache>(), nullptr);

	scope->Build();
	EXPECT_EQ(events, (Texts{"store started", "store starts"}));
}

TEST_F(ContainerTest, SaysWhatIsMissingAndWhoNeedsIt) {
	scope->Singleton<Top>();
	scope->Singleton<Middle>();
	scope->Singleton<Left>();
	scope->Singleton<Right>();
	scope->Singleton<LazyLeft>();
	scope->Singleton<LazyRight>();
	scope->Transient<Temporary>();
	scope->Singleton<Careless>();
	EXPECT_NE(FailureOf<Top>().find("Missing"), std::string::npos);
	// Asking again also shows that a failed attempt leaves nothing behind which would change the
	// message.
	EXPECT_NE(FailureOf<Top>().find("Top -> "), std::string::npos) << FailureOf<Top>();
	EXPECT_NE(FailureOf<Left>().find("make one Lazy"), std::string::npos);
	EXPECT_NE(FailureOf<Careless>().find("shared_ptr"), std::string::npos);
	// Follows the circle once round: left, its right, and through the Lazy back to the same left.
	EXPECT_EQ(&*scope->Get<LazyLeft>()->right.left, scope->Get<LazyLeft>().get());
}

TEST_F(ContainerTest, DisposesWhatItMadeBeforeMemoryGoes) {
	auto settings = std::make_shared<Settings>();
	scope->Instance(settings);
	scope->Singleton<Cache>().AlsoAs<IReader>();
	scope->Singleton<Store>();
	auto store = std::weak_ptr(scope->Get<Store>());
	// Runs during Dispose, after the cache's own Dispose, while the store still exists. Only
	// afterwards has the weak pointer expired.
	scope->WhenDisposed([&] { events.push_back(store.expired() ? "freed" : "still there"); });
	auto token = scope->token();
	scope->Dispose();
	EXPECT_EQ(events, (Texts{"cache disposed", "still there"}));
	EXPECT_TRUE(token.isCancelled());
	EXPECT_TRUE(store.expired());
	Owned::FreeReleased();
	// Just the local pointer is left, so neither the scope nor the store holds the settings any
	// longer.
	EXPECT_EQ(settings.use_count(), 1);
}

}  // namespace
