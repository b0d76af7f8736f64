# Everything that comes from outside, as one imported target for each library.
find_package(PkgConfig REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(ZLIB REQUIRED)
find_package(CURL REQUIRED)
find_package(fmt REQUIRED)
find_package(glm REQUIRED)
find_package(Threads REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)
foreach(library sdl2 epoxy freetype2 harfbuzz liblz4 libpng libavcodec libavformat libavutil libswresample libswscale
        vorbis vorbisenc vorbisfile sqlite3 cpp-httplib)
    pkg_check_modules(${library} REQUIRED IMPORTED_TARGET ${library})
endforeach()
