# Who may include whom. A room is a folder of src/, or the files whose names begin so; of several the longest name
# counts. It includes itself and what its line names. docs/architecture.md tells the same in words.
function(room name)
    set(rooms ${rooms} ${name} PARENT_SCOPE)
    set(may_${name} ${ARGN} PARENT_SCOPE)
endfunction()
function(except source header reason)
    set(exceptions ${exceptions} "${source} ${header}" PARENT_SCOPE)
endfunction()

set(texts config/LocaleManager[.]h record/StringDefine[.]h)
set(toolkit core/base/ core/text/ core/files/ core/audio/ core/labels/ core/layout/ core/lists/ core/widgets/
    core/windows/)
# How the game was built and started.
set(switches app/start/ModeFlags[.]h app/start/BuildSwitches[.]h)
# What keeps a feature's state and rules, and draws nothing.
set(managers "(features|modes|stages|town)/.*(Mgr|Manager|Record|Rules|Handler|Lookups|BaseAdds)[.]h")
# Toasts, tutorials and stories run everywhere.
set(overlays battle/ui/overlay/ battle/world/drama/ battle/world/guide/)
# Stage files, the stage that is being played, and a fighter's numbers.
set(battle_data battle/world/files/ battle/actors/entity/EntityProperty[.]h battle/actors/CampType[.]h
    stages/session/CurrentStage[.]h)
set(services ${switches} core/ config/ record/ server/ player/ app/platform/ ${overlays} ${battle_data} ${managers})
# The ways from one scene to another, and what all scenes show.
set(scenes app/Navigation[.]h app/BackKey[.]h app/loading/LoadingUI[.]h app/start/GameIniter[.]h
    app/title/AntiAddictionUI[.]h town/hub/UIWorldScene[.]h town/hub/MainTownScene[.]h)
# What replies change besides the record and the managers.
set(replies_change app/start/GameIniter[.]h app/title/VersionUpdater[.]h battle/ui/sweep/TowerSweepModel[.]h
    features/shop/shops/ChargeRewards[.]h)
set(windows ${services} ${scenes} features/ modes/ stages/ town/ battle/ui/sweep/)
# A fighter who stands in a window.
set(figures battle/actors/EntityCreateHelper[.]h battle/actors/entity/EntityObject[.]h)

room(engine/)
room(core/ engine/ ${toolkit} ${texts})
room(core/audio/ engine/ ${toolkit} config/)
room(config/ engine/ ${toolkit} ${managers} ${battle_data} record/types/ record/json/Json
    battle/world/render/weather/WeatherConfigManager[.]h app/platform/services/ShareMgr[.]h)
room(record/ engine/ ${switches} core/ config/ player/ ${managers} ${battle_data} ${overlays} ${replies_change}
    app/platform/ server/ServerSession[.]h server/NetWorkTime[.]h server/downloads/ server/pending/)
room(server/ engine/ core/ config/ record/ player/ ${managers} ${battle_data} ${overlays} ${replies_change} app/platform/)
# What windows know of the player: money and rewards, rules, changes of the record.
room(player/ engine/ ${windows} battle/ app/)
room(battle/ engine/ ${services} ${scenes} battle/ stages/ modes/)
room(battle/ui/ engine/ ${windows} battle/)
room(battle/ui/overlay/ engine/ ${services} ${scenes})
room(battle/world/files/ engine/ ${toolkit} config/ record/types/)
room(battle/world/drama/ engine/ ${windows} battle/)
room(battle/world/guide/ engine/ ${services})
room(stages/ engine/ ${windows} ${figures})
# The way into a battle, and what is special in each kind.
room(stages/session/ engine/ ${windows} battle/)
room(stages/StageMode engine/ ${windows} battle/)
room(town/ engine/ ${windows} ${figures})
# Town and guild are worlds to walk through.
room(town/hub/ engine/ ${windows} battle/)
room(town/navigation/ engine/ ${windows} battle/world/)
room(features/guild/GuildScene engine/ ${windows} battle/world/)
room(features/ engine/ ${windows} ${figures})
room(modes/ engine/ ${windows} battle/)
room(app/ engine/ ${windows} battle/ testing/autoplay/FakeFighter[.]h)
room(app/main engine/ ${windows} app/ testing/)
room(app/platform/ engine/ core/ config/ record/ server/ player/ ${managers} ${overlays})
room(testing/ engine/ ${windows} battle/ app/)

# What doesn't fit the table yet. This list may only shrink.
except(app/platform/channels/TovixSDKApi.cpp app/start/GameIniter.h "the publisher logs the player in again")
except(app/platform/payment/IOSIapMgr.cpp features/shop/shops/ChargeRewards.h "shows what a payment brought")
except(battle/actors/EntityCreateHelper.cpp testing/autoplay/FakeFighter.h "the tape sets its fighters' power")
except(battle/ui/overlay/OverlapHint.cpp battle/world/scene/GameFrame.h "toasts stand elsewhere in a battle")
except(battle/ui/pause/GiveUp.cpp testing/autoplay/FakeFighter.h "who gives up stops the tape")
except(battle/ui/results/VictoryScreen.cpp testing/autoplay/FakeFighter.h "tells the tape of its victory")
except(battle/world/scene/BattleEnding.cpp testing/autoplay/FakeFighter.h "tells the tape of each result")
except(battle/world/drama/GuideBehaviorTables.cpp testing/autoplay/FakeFighter.h "dramas give the driver errands")
except(battle/world/files/LimitInfo.cpp player/rules/RuleNames.h "a limit knows whether the player meets it")
except(battle/world/files/LimitInfo.cpp record/GameRecord.h "the same")
except(battle/world/files/StageFile.cpp features/activities/missions/MissionManager.h "a stage file draws the stage's tasks")
except(battle/world/scene/StageOutcome.cpp app/title/leavePrologue.h "the prologue ends at the title")
except(battle/world/script/ScriptInterface.cpp features/guild/GuildScene.h "scripts open the guild's houses")
except(config/PackDataMangaer.cpp record/GameRecord.h "lists what the player owns")
except(config/StageInfoConfigManager.cpp record/PlayerScoped.h "a stage is read anew for another player")
except(config/StageInfoConfigManager.cpp record/StageRecordManager.h "a stage has the doors that the player has opened")
except(config/tables/FeatureTables.cpp record/StageRecordManager.h "a forenotice counts the stages that are left")
except(config/tables/ItemTables.cpp record/GameRecord.h "tells how many fragments the player lacks")
except(config/tables/ItemTables.cpp record/OwnedEntities.h "the same")
except(config/tables/TextTables.cpp record/GameRecord.h "a random name comes once")
except(core/base/Logging.cpp app/platform/java/AndroidHelpers.h "a log lies in the phone's external storage")
except(core/files/ResourceFiles.cpp server/downloads/OnlineFileCache.h "texts that the server sent go first")
except(core/text/EmojiFilter.cpp config/tables/getWholeParam.h "a parameter switches the filter")
except(core/windows/AlertViewUI.cpp app/platform/analytics/umengadapter.h "pages are counted")
except(core/windows/ExitAlert.cpp app/platform/java/AndroidHelpers.h "an alert can end the app")
except(core/windows/CommonAlerts.cpp server/transport/ReturnCodes.h "some codes have alerts of their own")
except(features/activities/missions/tasks/StageTasks.cpp battle/world/scene/GameFrame.h "the battle shows a finished task")
except(features/companions/souls/SoulMgr.cpp battle/world/scene/GameFrame.h "a pillage is a battle")
except(features/companions/souls/ui/PillageResultLayer.cpp battle/world/model/GameWorld.h "the same")
except(features/companions/souls/ui/PillageResultLayer.cpp battle/world/scene/GameFrame.h "the same")
except(features/guild/goldmine/GoldMineMgr.cpp battle/world/scene/GameFrame.h "a robbery is a battle")
except(record/RecordHelperStages.cpp stages/MainRoad.h "a win unlocks the next stage of the road")
except(server/ServerSession.cpp app/start/ServerSettings.h "addresses are settings of the app")
except(town/hub/MainTownScene.cpp testing/autoplay/FakeFighter.h "testers have a button for it")
except(town/hub/TownButtons.cpp testing/autoplay/FakeSettingUI.h "the same")
except(town/hub/TownGuides.cpp testing/autoplay/FakeFighter.h "the driver starts in the town")
except(town/oldmenu/MainSceneNew.cpp battle/world/script/LuaScriptEngine.h "the older menu ends the battle's scripts")
