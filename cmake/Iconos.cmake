# zcl_iconos(LIBRARY): draws the icons and writes the help pages described in resources/iconos and compiles them into
# the library, under ":/Resources/".
function(zcl_iconos biblioteca)
    set(origen ${CMAKE_SOURCE_DIR}/resources/iconos)
    set(destino ${CMAKE_BINARY_DIR}/iconos)
    add_executable(pinta_iconos ${si_hace_falta} ${origen}/pinta.cpp)
    target_link_libraries(pinta_iconos PRIVATE Qt5::Gui Qt5::Svg)
    # A tool of the build: no sanitizer looks at it.
    set_target_properties(pinta_iconos PROPERTIES COMPILE_OPTIONS "-Wall;-Wextra;-Wpedantic" LINK_OPTIONS "" AUTOMOC OFF)
    add_custom_command(OUTPUT ${destino}/iconos.cpp
        COMMAND pinta_iconos ${origen} ${destino}
        COMMAND Qt5::rcc --name iconos --output ${destino}/iconos.cpp ${destino}/iconos.qrc
        DEPENDS pinta_iconos ${origen}/formas.txt ${origen}/iconos.txt ${origen}/ayuda.txt ${origen}/cuadros.txt
        COMMENT "Drawing the icons" VERBATIM)
    set_source_files_properties(${destino}/iconos.cpp PROPERTIES SKIP_AUTOGEN ON)
    target_sources(${biblioteca} PRIVATE ${destino}/iconos.cpp)
endfunction()
