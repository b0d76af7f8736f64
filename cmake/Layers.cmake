# One static library for each folder of src/, lowest first. A layer sees only those before it.
set(LAYERS platform utility framework master data rules api app ui battle scenes devkit)

set(platform_libraries
    fmt::fmt glm::glm Threads::Threads CURL::libcurl OpenSSL::Crypto ZLIB::ZLIB
    PkgConfig::sdl2 PkgConfig::epoxy PkgConfig::freetype2 PkgConfig::harfbuzz PkgConfig::liblz4 PkgConfig::libpng PkgConfig::vorbisfile PkgConfig::vorbis)

# Three precompiled headers: for the lowest folders, for those up to app/, and for those above it.
foreach(headers Common UsualHeaders ScreenHeaders)
    add_library(${headers} STATIC cmake/precompiled.cpp)
    target_link_libraries(${headers} PUBLIC ${platform_libraries})
    target_precompile_headers(${headers} PUBLIC <${headers}.h>)
endforeach()

# What only answers requests and touches is compiled sooner rather than faster.
function(use_precompiled target layer)
    if(layer MATCHES "^(api|app|ui|scenes|devkit)$")
        target_compile_options(${target} PRIVATE $<$<CONFIG:Release>:-O1>)
    endif()
    if(layer MATCHES "^(Common|platform|utility)$")
        set(headers Common)
    elseif(layer MATCHES "^(framework|master|data|rules|api|app)$")
        set(headers UsualHeaders)
    else()
        set(headers ScreenHeaders)
    endif()
    target_precompile_headers(${target} REUSE_FROM ${headers})
endfunction()

# The highest layer that the sources include.
function(find_layer result)
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${ARGN})
    set(found Common)
    foreach(layer ${LAYERS} server)
        foreach(source ${ARGN})
            file(STRINGS ${source} includes REGEX "^#include \"${layer}/")
            if(includes AND TARGET ${layer})
                set(found ${layer})
            endif()
        endforeach()
    endforeach()
    set(${result} ${found} PARENT_SCOPE)
endfunction()

set(below Common)
foreach(layer ${LAYERS})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/${layer}/*.cpp)
    if(sources)
        add_library(${layer} STATIC ${sources})
        target_link_libraries(${layer} PUBLIC ${below})
        use_precompiled(${layer} ${layer})
        set(below ${layer})
    endif()
endforeach()

set(movie_libraries PkgConfig::libavformat PkgConfig::libavcodec PkgConfig::libswresample PkgConfig::libswscale PkgConfig::libavutil)
target_link_libraries(framework PRIVATE ${movie_libraries})

# All of each layer is linked: content files name classes that no code does.
list(JOIN LAYERS "," whole_layers)
# A program links the highest layer that its sources include, unless LIBRARIES name one.
function(add_program name)
    cmake_parse_arguments(ARG "" "" "SOURCES;LIBRARIES;MORE" ${ARGN})
    if(NOT ARG_LIBRARIES)
        find_layer(ARG_LIBRARIES ${ARG_SOURCES})
    endif()
    add_executable(${name} ${ARG_SOURCES})
    target_link_libraries(${name} PRIVATE ${ARG_LIBRARIES} ${ARG_MORE})
    set_target_properties(${name} PROPERTIES LINK_LIBRARY_OVERRIDE "WHOLE_ARCHIVE,${whole_layers}")
    list(GET ARG_LIBRARIES 0 layer)
    use_precompiled(${name} ${layer})
endfunction()

# The game, the game server (a library too, for its tests), and one program for each tool.
file(GLOB_RECURSE server_sources CONFIGURE_DEPENDS server/*.cpp)
list(FILTER server_sources EXCLUDE REGEX "server/main.cpp$")
if(server_sources)
    add_library(server STATIC ${server_sources})
    target_include_directories(server PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(server PUBLIC api PkgConfig::sqlite3 PkgConfig::cpp-httplib)
    use_precompiled(server api)
endif()
if(EXISTS ${CMAKE_SOURCE_DIR}/server/main.cpp)
    add_program(qevarro-server SOURCES server/main.cpp LIBRARIES server)
endif()
if(EXISTS ${CMAKE_SOURCE_DIR}/src/main.cpp)
    file(GLOB sources CONFIGURE_DEPENDS src/*.cpp)
    add_program(qevarro SOURCES ${sources} LIBRARIES devkit)
    add_dependencies(qevarro qevarro-server)
endif()

# A tool is one file, or a folder with a main.cpp. It sees no more layers than it includes.
file(GLOB tools CONFIGURE_DEPENDS tools/*.cpp tools/*/main.cpp)
foreach(tool ${tools})
    string(REGEX REPLACE "/main.cpp$|.cpp$" "" tool ${tool})
    get_filename_component(name ${tool} NAME)
    file(GLOB sources CONFIGURE_DEPENDS ${tool}.cpp ${tool}/*.cpp ${tool}/*.h)
    add_program(${name} SOURCES ${sources})
endforeach()
target_link_libraries(soundbuild PRIVATE fluidsynth PkgConfig::vorbisenc ogg)
target_link_libraries(moviebuild PRIVATE ${movie_libraries})
target_sources(weaponfilm PRIVATE tools/moviebuild/MovieFile.cpp)
target_link_libraries(weaponfilm PRIVATE ${movie_libraries})

# Music, effects and voices from their texts: only those that changed.
file(GLOB_RECURSE sound_texts CONFIGURE_DEPENDS content/sound/*.txt)
set(sounds ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/assets/Sounds)
add_custom_command(
    OUTPUT ${sounds}/made.txt
    COMMAND soundbuild content ${sounds}
    DEPENDS soundbuild ${sound_texts} content/master/SoundData.txt content/master/TextData.txt
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Making the sounds")
add_custom_target(sounds ALL DEPENDS ${sounds}/made.txt)

# The opening movie and the films of skills, made in the game's own world: anew only when their plan changes, since the world does so often.
set(opening ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/assets/Movies/Opening.webm)
add_custom_command(
    OUTPUT ${opening}
    COMMAND moviebuild content/movies/Opening.txt ${opening}
    DEPENDS content/movies/Opening.txt ${sounds}/made.txt
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Filming the opening")

set(films)
file(GLOB plans CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/content/movies content/movies/SkillPreview/*/*.txt)
foreach(plan ${plans})
    string(REPLACE ".txt" ".webm" film ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/assets/Movies/${plan})
    set(camera moviebuild)
    if(plan MATCHES "/ExtendedWeapon/")
        set(camera weaponfilm)
    endif()
    add_custom_command(
        OUTPUT ${film}
        COMMAND ${camera} content/movies/${plan} ${film}
        DEPENDS content/movies/${plan}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Filming ${plan}")
    list(APPEND films ${film})
endforeach()
add_custom_target(movies ALL DEPENDS ${opening} ${films})

# The packaged keys, and the master files that the game downloads, from the texts of content/. A newcomer begins with those that come with the program.
file(GLOB master_rows CONFIGURE_DEPENDS content/master/*.txt content/references.txt content/limits.txt content/news/notices.txt)
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/content/list.json
    COMMAND makekeys ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/assets
    COMMAND masterbuild ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/content
    COMMAND masterbuild ${CMAKE_SOURCE_DIR}/content ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/assets/Tutorial/Master
    DEPENDS makekeys masterbuild ${master_rows}
    COMMENT "Making the master files")

# content/FOLDER/NAME.svg becomes the picture assets/FOLDER/NAME.png beside the programs, each by itself when it changes.
set(assets ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/assets)
file(GLOB_RECURSE drawings CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/content content/*.svg)
foreach(drawing ${drawings})
    string(REGEX REPLACE "svg$" "png" picture ${assets}/${drawing})
    get_filename_component(folder ${picture} DIRECTORY)
    file(MAKE_DIRECTORY ${folder})
    add_custom_command(
        OUTPUT ${picture}
        COMMAND rsvg-convert ${CMAKE_SOURCE_DIR}/content/${drawing} -o ${picture}
        DEPENDS content/${drawing}
        COMMENT "Drawing ${drawing}")
    list(APPEND pictures ${picture})
endforeach()
add_custom_command(
    OUTPUT ${assets}/parts.txt
    COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/content/parts.txt ${assets}
    DEPENDS content/parts.txt)

# People, places, machines and all else that code asks for by its path. Which there are, and which of them changed, the tool finds.
file(GLOB_RECURSE painted CONFIGURE_DEPENDS
     content/*.tree content/icons/* content/master/* content/parts/* content/pictures/* content/story/* content/world/* tools/pictures/*.py)
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/pictures.made
    COMMAND /usr/bin/python3 -B tools/pictures ${assets} --parts ${CMAKE_BINARY_DIR}/parts --cutout $<TARGET_FILE:cutout>
    COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/pictures.made
    DEPENDS ${painted}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Drawing people, places and machines")

add_custom_target(pictures DEPENDS ${pictures} ${assets}/parts.txt ${CMAKE_BINARY_DIR}/pictures.made)

# Devices download the stories, but not those for newcomers. The folders have the chapters of side stories.
file(GLOB stories CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/content/story content/story/*.txt content/story/*/*.txt)
list(FILTER stories EXCLUDE REGEX "^(T000|words)")
foreach(story ${stories})
    set(text ${assets}/Contents/Stories/${story})
    if(story MATCHES "/")
        set(text ${assets}/Scene/Vuveror/Packs/${story})
    endif()
    add_custom_command(
        OUTPUT ${text}
        COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/content/story/${story} ${text}
        DEPENDS content/story/${story})
    list(APPEND story_texts ${text})
endforeach()

# What devices download of it.
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/assets.packed
    COMMAND assetpack ${assets} ${CMAKE_BINARY_DIR}/content/assets
    COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/assets.packed
    DEPENDS assetpack ${CMAKE_BINARY_DIR}/pictures.made ${sounds}/made.txt ${opening} ${films} ${story_texts}
    COMMENT "Packing the content")

# The notices that the game server shows.
file(GLOB news CONFIGURE_DEPENDS content/news/*)
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/news.copied
    COMMAND ${CMAKE_COMMAND} -E copy_directory ${CMAKE_SOURCE_DIR}/content/news ${CMAKE_BINARY_DIR}/content/information/Html
    COMMAND ${CMAKE_COMMAND} -E copy_directory ${assets}/Notices ${CMAKE_BINARY_DIR}/content/information/Image
    COMMAND ${CMAKE_COMMAND} -E copy ${opening} ${CMAKE_BINARY_DIR}/content/information/Html/opening.webm
    COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/news.copied
    DEPENDS ${CMAKE_BINARY_DIR}/pictures.made ${opening} ${news})

add_custom_target(content ALL DEPENDS ${CMAKE_BINARY_DIR}/news.copied ${CMAKE_BINARY_DIR}/assets.packed ${CMAKE_BINARY_DIR}/content/list.json ${CMAKE_BINARY_DIR}/stories.checked)
add_dependencies(content pictures)

file(GLOB_RECURSE stories CONFIGURE_DEPENDS content/story/*.txt)
add_custom_command(
    OUTPUT ${CMAKE_BINARY_DIR}/stories.checked
    COMMAND storycheck ${CMAKE_SOURCE_DIR}/content
    COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/stories.checked
    DEPENDS storycheck ${stories}
    COMMENT "Checking the stories")

# tests/LAYER/*.cpp is one test program that links no more than its layer; bench/*.cpp is one program each.
enable_testing()
set(slowness 1)
if(QEVARRO_SANITIZE)
    set(slowness 6)  # how much longer everything takes
endif()
math(EXPR patience "300 * ${slowness}")
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/tmp)
foreach(check co_await fields layers)
    add_test(NAME ${check} COMMAND tests/${check} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endforeach()
add_test(NAME pictures COMMAND /usr/bin/python3 -B tools/pictures ${assets} --check WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
add_test(NAME layouts COMMAND layout --check WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
add_test(NAME master_update COMMAND tests/master_update ${CMAKE_BINARY_DIR} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
set_tests_properties(master_update PROPERTIES TIMEOUT ${patience})
foreach(layer ${LAYERS} server)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/${layer}/*.cpp)
    if(sources AND TARGET ${layer})
        add_program(${layer}-tests SOURCES ${sources} LIBRARIES ${layer} GTest::gtest_main PkgConfig::cpp-httplib)
        target_include_directories(${layer}-tests PRIVATE tests)
        add_test(NAME ${layer} COMMAND ${layer}-tests WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
        set_tests_properties(${layer} PROPERTIES TIMEOUT ${patience} ENVIRONMENT "TEST_TMPDIR=${CMAKE_BINARY_DIR}/tmp;TEST_SLOWNESS=${slowness}")
    endif()
endforeach()

file(GLOB benches CONFIGURE_DEPENDS bench/*.cpp)
foreach(bench ${benches})
    get_filename_component(name ${bench} NAME_WE)
    add_program(${name} SOURCES ${bench} MORE benchmark::benchmark_main PkgConfig::cpp-httplib)
endforeach()

# tests/play/*.txt are played by the game itself, without a window.
file(GLOB scripts CONFIGURE_DEPENDS tests/play/*.txt)
foreach(script ${scripts})
    get_filename_component(name ${script} NAME_WE)
    add_test(NAME play-${name} COMMAND qevarro --script tests/play/${name}.txt --shots ${CMAKE_BINARY_DIR}/shots/${name}
             WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(play-${name} PROPERTIES TIMEOUT ${patience})
endforeach()
