# One program a folder, or a subfolder in game/battle, game/ui and game/world. Those of the engine link their folder and what lies below it; all others link the whole game.

tests(engine/core)
tests(engine/assets engine/assets)
tests(engine/net engine/net lib-httplib)
foreach(name text render input audio physics animation tween ui timeline graph app)
    tests(engine/${name} engine/${name} engine/app)
endforeach()
tests(engine/duel engine/animation engine/physics engine/app)
tests_need(content engine/duel engine/text engine/render engine/audio engine/animation engine/ui engine/app)

tests(tools/sounds tools/sounds)
tests_need(baked-sounds tools/sounds)
tests(tools/bake engine/render)
tests_need(bake tools/bake)

file(GLOB paths LIST_DIRECTORIES true CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/tests tests/* tests/game/* tests/tools/*
     tests/game/battle/* tests/game/ui/* tests/game/world/*)
list(FILTER paths EXCLUDE REGEX "^(engine|game|game/battle|game/ui|game/world|tools|tools/sounds|tools/bake|support|screens)$|\\.")
foreach(path ${paths})
    if(path STREQUAL game/devtools)
        tests(${path} tests/screens game/devtools/desk)
    else()
        tests(${path} tests/screens)
    endif()
    tests_need(content ${path})
endforeach()
tests_need(tables tools/tables)
tests_need(player game/state)
