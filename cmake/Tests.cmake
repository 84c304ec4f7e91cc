include(GoogleTest)

# The leak check guesses the size of a loaded driver's thread-local storage from its address, and crashes when the
# guess is wrong. That storage comes from malloc, so the check sees it without guessing. Journeys copy their process
# at each deed, so it keeps less of what was freed, and of who had asked for it.
set(SANITIZER_OPTIONS ASAN_OPTIONS=intercept_tls_get_addr=0:quarantine_size_mb=8:malloc_context_size=8)

# tests/ mirrors src/: one test program for each top folder, with the fixtures of tests/support. Each test runs
# in a process of its own.
function(add_tests)
    find_sources(support tests/support)
    add_library(test-support-objects OBJECT ${support})
    target_include_directories(test-support-objects PUBLIC tests)
    target_link_libraries(test-support-objects PUBLIC engine GTest::gmock)
    compile_quickly(test-support-objects)
    target_precompile_headers(test-support-objects PRIVATE <core/game.h> <gmock/gmock.h> <gtest/gtest.h>)
    set_source_files_properties(tests/support/SourceFolder.cpp PROPERTIES
        COMPILE_DEFINITIONS SOURCE_DIR="${PROJECT_SOURCE_DIR}" SKIP_PRECOMPILE_HEADERS ON)
    set_source_files_properties(tests/support/writeComma.cpp PROPERTIES
        COMPILE_DEFINITIONS LOCALES="${PROJECT_BINARY_DIR}/locales" SKIP_PRECOMPILE_HEADERS ON)
    add_german_locale(test-support-objects)
    add_library(test-support STATIC)
    target_link_libraries(test-support PUBLIC test-support-objects stand-ins GTest::gtest_main)
    if(CMAKE_BUILD_TYPE STREQUAL "Release")
        # For measurements, which the sanitizers would slow down.
        add_test_executable(journeys)
        set_target_properties(test-support-objects test-support journeys-tests PROPERTIES EXCLUDE_FROM_ALL ON)
        return()
    endif()

    file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true RELATIVE ${PROJECT_SOURCE_DIR}/tests tests/*)
    list(REMOVE_ITEM folders java support)
    foreach(folder ${folders})
        add_test_program(${folder})
    endforeach()
    # Once more, while records without news come: nothing that the player has chosen may change.
    add_journeys_again("with new records" JOURNEY_RECORDS=quiet
        Bag.OpensTenBoxesAndOne CharacterWindow.ShowsTheLeaderAgainAfterAnotherHeroAndTab
        Forge.FillsItsSlotsAndGivesEverythingBack Formation.PiecesArePutMovedSwappedAndRemovedAndTheBonusesStay
        GoldMine.StealsAtOnceFromTheUnguardedAndByBattleFromTheGuarded Souls.AWonPillagePaysOnceAndLeadsBackToItsSoul
        Tower.SendsItsGuardsInWavesAndThenTheNextFloor)
    # And with a server that says only what it must: the game and the server agree all the same.
    add_journeys_again("with brief replies" JOURNEY_LEAN=1
        Arena.AWinRaisesTheRankAndPaysOnceAndALossIsLogged Duel.WoundsAndTheFallenStayUntilAReset
        GuildLife.DonationsRaiseTheGuildAndBuyInItsShop Offers.EnergyGrowsDearerUntilItsWindowCloses
        Offers.SevenDayTargetsPayOnceAndInTime Offers.TheMoneyTreeGivesCopperAndChestsUpToItsLimit
        EquipGrowth.StrengthensOnceAndThenToTheTop
        UnattendedRun.ReachesItsEndWhenTheServerRefusesWhatItAsks)
    # And with one whose answers take their time: nothing that the game asks by itself holds the player.
    add_journeys_again("with slow answers" JOURNEY_ANSWERS=12
        Bag.SellsAPieceAfterConfirming GoldMine.StealsAtOnceFromTheUnguardedAndByBattleFromTheGuarded
        Offers.EnergyGrowsDearerUntilItsWindowCloses Tower.SendsItsGuardsInWavesAndThenTheNextFloor)
    # And with a package that has nothing of the game's own.
    add_journeys_again("with a package from elsewhere" JOURNEY_PACKAGE=elsewhere
        CharacterWindow.RarityTakesMaterialsAndCopper Forge.TheQuenchRunsOutAfterItsStop
        Offers.SevenDayTargetsPayOnceAndInTime Pets.FeedingRaisesOneToItsTopAndBringsTheNext)
    # The checker itself, with a package that has faults in each file.
    add_test(NAME check-package COMMAND ${PROJECT_SOURCE_DIR}/tests/check-broken-package $<TARGET_FILE:check-package>)
    add_test(NAME outdated-headers COMMAND ${PROJECT_SOURCE_DIR}/tests/check-outdated-headers
        ${PROJECT_SOURCE_DIR}/cmake/drop-outdated-headers ${CMAKE_MAKE_PROGRAM})
    add_test(NAME check-examples COMMAND ${PROJECT_SOURCE_DIR}/tests/check-examples $<TARGET_FILE:make-package>
        $<TARGET_FILE:check-package>)
endfunction()

# With a choice of docs/journeys.md.
function(add_journeys_again note choice)
    foreach(journey ${ARGN})
        add_test(NAME "${journey}, ${note}" COMMAND journeys-tests --gtest_filter=${journey})
        set_tests_properties("${journey}, ${note}" PROPERTIES TIMEOUT 1800
            ENVIRONMENT "${choice};${SANITIZER_OPTIONS}"
            PASS_REGULAR_EXPRESSION "PASSED  . 1 test")
    endforeach()
endfunction()

# The tests' own lines run once.
function(compile_quickly target)
    target_compile_options(${target} PRIVATE $<$<CONFIG:Debug>:-O0>)
endfunction()

function(add_german_locale target)
    set(locale ${PROJECT_BINARY_DIR}/locales/de_DE.UTF-8)
    add_custom_command(OUTPUT ${locale}/LC_NUMERIC COMMAND localedef -i de_DE -f UTF-8 ${locale} VERBATIM)
    target_sources(${target} PRIVATE ${locale}/LC_NUMERIC)
endfunction()

function(add_test_executable folder)
    find_sources(sources tests/${folder})
    if(NOT sources)
        return()
    endif()
    add_executable(${folder}-tests ${sources})
    add_dependencies(${folder}-tests package)
    target_link_libraries(${folder}-tests PRIVATE test-support)
    compile_quickly(${folder}-tests)
    use_precompiled_header(${folder}-tests test-support-objects)
endfunction()

function(add_test_program folder)
    add_test_executable(${folder})
    if(NOT TARGET ${folder}-tests)
        return()
    endif()
    if(folder STREQUAL journeys)
        # These take minutes, and begin first: nobody waits for them at the end.
        set(longest *Days.*:LongRun.*:UnattendedRun.*:Promises.TheFirstWeek*)
        discover_tests(${folder} ${longest} COST 1000)
        discover_tests(${folder} -${longest})
    else()
        discover_tests(${folder} *)
    endif()
endfunction()

function(discover_tests folder filter)
    gtest_discover_tests(${folder}-tests TEST_FILTER ${filter} NO_PRETTY_VALUES DISCOVERY_MODE PRE_TEST
        DISCOVERY_TIMEOUT 60 PROPERTIES TIMEOUT 1800 ENVIRONMENT ${SANITIZER_OPTIONS} ${ARGN})
endfunction()

# A Java virtual machine with small classes in place of the app's own. As on a phone they load the game as a
# shared library, which the test uses, too. The machine and the sanitizers don't share a process well.
function(add_java_tests)
    add_test(NAME phone-library COMMAND ${PROJECT_SOURCE_DIR}/tests/check-phone-library $<TARGET_FILE:orvanta>)
    add_test_program(java)
    file(GLOB_RECURSE classes CONFIGURE_DEPENDS tests/java/*.java)
    set(folder ${PROJECT_BINARY_DIR}/java-classes)
    add_custom_command(OUTPUT ${folder}/made.stamp DEPENDS ${classes}
        COMMAND ${Java_JAVAC_EXECUTABLE} -d ${folder} ${classes}
        COMMAND ${CMAKE_COMMAND} -E touch ${folder}/made.stamp VERBATIM)
    target_sources(java-tests PRIVATE ${folder}/made.stamp)
    target_compile_definitions(java-tests PRIVATE JAVA_CLASSES="${folder}" GAME_LIBRARY="$<TARGET_FILE:desktop>")
    target_link_libraries(java-tests PRIVATE JNI::JVM)
    add_test(NAME app-without-display COMMAND ${PROJECT_SOURCE_DIR}/tests/check-app FirstBattle
        $<TARGET_FILE:game-server> $<TARGET_FILE:orvanta> ${folder} ${PROJECT_BINARY_DIR}/locales)
    # Somebody else's server, as docs/own-game.md tells.
    add_test(NAME small-server COMMAND ${PROJECT_SOURCE_DIR}/tests/check-app FirstVictory
        ${PROJECT_SOURCE_DIR}/tests/small-server/small-server.py $<TARGET_FILE:orvanta> ${folder}
        ${PROJECT_BINARY_DIR}/locales)
    add_test(NAME small-server-victory COMMAND ${PROJECT_SOURCE_DIR}/tests/small-server/check-victory
        ${PROJECT_SOURCE_DIR}/package)
endfunction()
