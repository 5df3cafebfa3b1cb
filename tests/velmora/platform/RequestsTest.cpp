#include "kit/OnlineFixture.h"
#include "services/AccountService.h"
#include "services/ClanService.h"
#include "services/DocumentService.h"
#include "services/EconomyService.h"
#include "services/FriendService.h"
#include "services/LeaderboardService.h"
#include "services/MailService.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/platform/account/providers/GooglePlayGamesTokenExchanger.h"
#include "velmora/platform/clans/ClansCenter.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PlatformNetworking.h"
#include "velmora/platform/friends/IFriendsService.h"
#include "velmora/platform/leaderboards/ILeaderboardsService.h"
#include "velmora/platform/mailbox/IMailbox.h"
#include "velmora/platform/profiles/PlayerProfile.h"
#include "velmora/platform/profiles/PlayerProfileManager.h"
#include "velmora/platform/store/IStore.h"
#include "velmora/platform/wallet/IWallet.h"
#include "velmora/platform/wallet/WalletHandler.h"

namespace {

const std::string ann = "aaaaaaaa-0000-4000-8000-000000000001";
const std::string bob = "bbbbbbbb-0000-4000-8000-000000000002";
const std::string owls = "cccccccc-0000-4000-8000-000000000003";

struct NoBag : IContentGiver {
	void Give(const Catalog::Content&) override {}
};

// Makes each change of the player's money, goods, rank, clan, friends, profile and saves, while responses get lost.
class RequestsTest : public OnlineFixture {
protected:
	struct Change {
		const char* name;
		const char* method;
		const char* path; // of the request
		int refusal;      // the status of a real refusal
		std::function<void()> make;
		std::function<int()> count; // how often the service has made it
		const char* reason = "refused";
	};
	std::vector<Change> Changes();

	void Start() {
		int ready = 0;
		const StoreOptions store{.contentGiver = std::make_shared<NoBag>(),
			.storeInitialized = [&](const auto& made, const auto&) { ready += made != nullptr; }};
		Build(Builder()
				.WithCustomStoragePath(Files::Join(Folders::Current().persistent, ann))
				.WithPlayer(ann)
				.WithAnalytics()
				.WithDeepLink()
				.WithFriends({})
				.WithLeaderboards()
				.WithMailbox()
				.WithClans({[&](const auto& made, const auto&) { ready += made != nullptr; }})
				.WithWallet({[&](const auto&, const auto& error) { ready += !error; }})
				.WithStore(store));
		WaitFor([&] { return ready == 3; });
		networking = std::dynamic_pointer_cast<PlatformNetworking>(platform->networkClient);
		counting = networking->onRequest().Bind(
			[this](const auto& request) { changesSent += request->method != "GET"; });
	}

	void ResetServices() {
		services.Get<EconomyService>()->LoadState(JsonValue::Parse("{}"));
		services.Get<AccountService>()->exchangedCodes.clear();
		LocalClan own{JsonValue::Object(), ann, {}};
		own.fields["name"] = "Owls";
		own.fields["autoJoin"] = true;
		own.members.Set(bob, {Application::Approved, 1, ""});
		own.members.Set("dan", {Application::Pending, 1, ""});
		LocalClan joined{own.fields, bob, {}};
		joined.members.Set(ann, {Application::Approved, 1, ""});
		services.Get<ClanService>()->LoadState(ToJsonValue(
			OrderedMap<std::string, LocalClan>{{owls, own}, {"joined", joined}, {"open", {own.fields, bob, {}}}}));
		FriendState friends;
		friends.stances[ann].Set("fay", {Bond::Friend, {}, true});
		friends.stances["fay"].Set(ann, {Bond::Friend, {}, true});
		friends.stances["ida"].Set(ann, {Bond::Invited, {}, false});
		friends.stances[ann].Set("ned", {Bond::Invited, {}, false});
		friends.stances[ann].Set("eve", {Bond::Blocked, {}, false});
		services.Get<FriendService>()->LoadState(ToJsonValue(friends));
		services.Get<MailService>()->LoadState(JsonValue::Parse(R"({")" + ann +
			R"(": [{"id": "gift", "type": "grant", "claimed": false, "message": "", "resources": {}}]})"));
		services.Get<DocumentService>()->LoadState(JsonValue::Object());
		services.Get<LeaderboardService>()->LoadState(JsonValue::Object());
	}

	// What the caller hears, whatever kind of callback or result it is.
	auto Done() {
		return [this](const auto&...) { heard += "ok"; };
	}
	auto Failed() {
		return [this](const auto& error) {
			if constexpr (requires { error.ToText(); })
				heard += error.ToText();
			else
				heard += error.message;
		};
	}
	template<class T>
	void Hear(const Result<T>& result) {
		heard += result.IsSuccessful() ? "ok" : MessageOfFailure(result.exception());
	}
	template<class Start>
	auto WithFriends(Start start) {
		return [this, start] { Hear(Await(start(*platform->friends))); };
	}
	auto WithClan(
		void (IClansCenter::*change)(const std::string&, const std::string&, Callback<>, IClansCenter::OnFailure),
		const std::string& member) {
		return [=, this] { (*platform->clans.*change)(owls, member, Done(), Failed()); };
	}

	void HearOf(const std::function<void()>& call) {
		heard.clear();
		call();
		WaitFor([&] { return !heard.empty(); });
	}

	template<class Service, class State>
	State StateOf() {
		return FromJson<State>(services.Get<Service>()->SaveState());
	}
	OrderedMap<std::string, LocalClan> Clans() { return StateOf<ClanService, OrderedMap<std::string, LocalClan>>(); }
	Bond Stands(const std::string& who, const std::string& whom) {
		return StateOf<FriendService, FriendState>().stances[who][whom].bond;
	}
	std::vector<JsonValue> Claims() { return services.Get<MailService>()->SaveState()[ann].items(); }
	bool HasDocument(DocumentService::Visibility visibility, const char* id) {
		return services.Get<DocumentService>()->Find(visibility, ann, id).has_value();
	}
	std::int64_t Gold() { return services.Get<EconomyService>()->WalletOf(ann).At("gold"); }

	// One letter for each fault: response cut, 502, 503, a hotel's login page, really refused.
	void Try(const Change& change, const std::string& faults) {
		ResetServices();
		// The wallet refuses by itself what its cache does not cover.
		HearOf([&] { platform->wallet->GetWalletBalance(Done(), Failed(), false); });
		for (const char letter : faults) {
			Fault fault{FaultKind::Cut, change.path, change.method, letter == 'r' ? 9 : 1};
			if (letter != 'c') fault.kind = FaultKind::Error;
			fault.status = letter == '2' ? 502 : letter == '3' ? 503 : letter == 'p' ? 200 : change.refusal;
			fault.body = letter == 'p' ? "<html>" : std::string(R"({"reason":")") + change.reason + "\"}";
			services.Inject(fault);
		}
		changesSent = 0;
		HearOf(change.make);
		services.ClearFaults();
		const int times = change.count();
		const bool isUncertain = heard.contains("may have done it");
		const bool isTrue = isUncertain ? faults.find_first_of("c2") != faults.npos : (heard == "ok") == (times == 1);
		EXPECT_TRUE(isTrue && times <= 1 && changesSent > 0)
			<< change.name << ", " << faults << ": made " << times << " times, " << heard;
	}

	std::shared_ptr<PlatformNetworking> networking;
	int changesSent = 0;
	Token counting;
	std::string heard;
};

std::vector<RequestsTest::Change> RequestsTest::Changes() {
	using enum DocumentService::Visibility;
	constexpr auto sync = WalletUpdatePolicy::SyncCacheWithService;
	return {
		{"deduct", "POST", "/v1/wallet/deduct", 409,
			[this] { platform->wallet->DeductFunds({"shop", {{"gold", 300}}}, Done(), Failed(), sync); },
			[this] { return (1000 - Gold()) / 300; }},
		{"convert", "POST", "/v1/wallet/convert", 409,
			[this] { platform->wallet->ConvertFunds("gems", "gold", 200, "test", Done(), Failed(), sync); },
			[this] { return (Gold() - 1000) / 200; }},
		{"add", "POST", "/v1/wallet/add", 409,
			[this] {
				const auto added = Await(Make<WalletHandler>(networking)->AddFunds({"gift", {{"gold", 200}}}));
				heard = added ? "ok" : added.error().ToText();
			},
			[this] { return (Gold() - 1000) / 200; }},
		{"buy", "POST", "/v1/products/buy", 409,
			[this] { platform->store->Buy(PurchaseParams{"sword"}, Done(), Failed()); },
			[this] { return (1000 - Gold()) / 300; }},
		{"buy an offer", "POST", "/v1/offers/products/buy", 409,
			[this] {
				Catalog::Product offer = *platform->store->GetStoreContent()->FindProduct("sword");
				offer.source = IStore::OfferSource;
				platform->store->Buy(offer, PurchaseParams{"sword"}, Done(), Failed());
			},
			[this] { return (1000 - Gold()) / 300; }},
		{"claim a mail", "PUT", "/games", 404, [this] { Hear(Await(platform->mailbox->MarkAsClaimed("gift"))); },
			[this] { return Claims()[0]["claimed"] == JsonValue(true); }},
		{"add a mail", "POST", "/v2/games", 403,
			[this] {
				auto& mailbox = static_cast<IMailboxInternal&>(*platform->mailbox);
				Hear(Await(mailbox.AddClaim("Sorry", {{"gems", 5}}, "support", "7")));
			},
			[this] { return Claims().size() - 1; }},
		{"exchange a sign-in code", "POST", "/exchange", 400,
			[this] {
				GooglePlayGamesTokenExchanger(networking, platform->identification)
					.ExchangeToken("code", Done(), Failed());
			},
			[this] { return services.Get<AccountService>()->exchangedCodes.size(); }},
		{"create a clan", "POST", "/games", 409,
			[this] { platform->clans->CreateClan(ClanBuilder("New").Build(), Done(), Failed()); },
			[this] { return Clans().size() - 3; }, "Player has reached max clans"},
		{"join", "POST", "/games", 409, [this] { platform->clans->JoinClan("open", "member", "", Done(), Failed()); },
			[this] { return Clans().At("open").members.Contains(ann); }, "reached max members"},
		{"leave", "POST", "/games", 403, [this] { platform->clans->LeaveClan(owls, Done(), Failed()); },
			[this] { return Clans().At(owls).owner != ann; }},
		{"leave as a member", "POST", "/games", 404, [this] { platform->clans->LeaveClan("joined", Done(), Failed()); },
			[this] { return !Clans().At("joined").members.Contains(ann); }},
		{"promote", "POST", "/games", 409, WithClan(&IClansCenter::PromoteMember, bob),
			[this] { return Clans().At(owls).members.At(bob).level - 1; }},
		{"approve", "POST", "/games", 409, WithClan(&IClansCenter::ApproveMembership, "dan"),
			[this] { return Clans().At(owls).members.At("dan").application == Application::Approved; }},
		{"deny", "POST", "/games", 409, WithClan(&IClansCenter::DenyMembership, "dan"),
			[this] { return Clans().At(owls).members.At("dan").application == Application::Denied; }},
		{"remove", "POST", "/games", 404, WithClan(&IClansCenter::RemoveMember, bob),
			[this] { return !Clans().At(owls).members.Contains(bob); }},
		{"transfer a clan", "POST", "/games", 403, WithClan(&IClansCenter::TransferOwnership, bob),
			[this] { return Clans().At(owls).owner == bob; }},
		{"invite", "POST", "/api/v1/invites", 412,
			WithFriends([](auto& api) { return api.CreateRelationshipInvite(bob); }),
			[this] { return Stands(ann, bob) == Bond::Invited; }},
		{"cancel an invite", "POST", "/api/v1/invites", 412,
			WithFriends([](auto& api) { return api.CancelRelationshipInvite("ned"); }),
			[this] { return Stands(ann, "ned") == Bond::None; }},
		{"accept an invite", "POST", "/api/v1/invites", 412,
			WithFriends([](auto& api) { return api.AcceptRelationshipInvite("ida"); }),
			[this] { return Stands(ann, "ida") == Bond::Friend; }},
		{"reject an invite", "POST", "/api/v1/invites", 412,
			WithFriends([](auto& api) { return api.RejectRelationshipInvite("ida"); }),
			[this] { return Stands("ida", ann) == Bond::None; }},
		{"end a friendship", "POST", "/api/v1/friends", 412,
			WithFriends([](auto& api) { return api.DestroyFriendRelationship("fay"); }),
			[this] { return Stands(ann, "fay") == Bond::None; }},
		{"block", "POST", "/api/v1/blocks", 412,
			WithFriends([](auto& api) { return api.CreateBlockRelationship(bob); }),
			[this] { return Stands(ann, bob) == Bond::Blocked; }},
		{"unblock", "POST", "/api/v1/blocks", 412,
			WithFriends([](auto& api) { return api.DestroyBlockRelationship("eve"); }),
			[this] { return Stands(ann, "eve") == Bond::None; }},
		{"publish a profile", "POST", "/public-documents", 403,
			[this] {
				const auto profile = std::make_shared<PlayerProfile>();
				profile->SetName("Ann");
				platform->playerProfileManager->PublishPlayerProfile(profile, Done(), Failed());
			},
			[this] { return HasDocument(Public, PlayerProfileManager::DocumentId); }},
		{"publish a save", "POST", "/documents", 403,
			[this] { platform->cloudSave->PublishDocument("save", JsonValue::Object(), Done(), Failed()); },
			[this] { return HasDocument(Private, "save"); }},
		{"score", "PUT", "/l/", 500,
			[this] {
				const auto board = Await(platform->leaderboards->Fetch("score"));
				Hear(Await(board->UpsertScore(ann, 5, Leaderboards::NoExpiry)));
			},
			[this] { return services.Get<LeaderboardService>()->Ranking("score").size(); }},
	};
}

} // namespace

TEST_F(RequestsTest, EveryChangeIsMadeOnceOrReportedTruly) {
	ResetServices();
	Start();
	for (const Change& change : Changes()) {
		for (const char* faults : {"", "r", "c", "cr", "cp", "2", "2r", "3", "3r"}) Try(change, faults);
	}
}
