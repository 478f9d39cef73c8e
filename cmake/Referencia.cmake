# zcl_referencia(LIBRARY): writes the reference of the script classes that resources/scripts tells, and compiles it into
# the library: pages under ":/Resources/ClasesDocHtml/", lists for completion as ":/Resources/js.api" and "qml.api".
function(zcl_referencia biblioteca)
    set(origen ${CMAKE_SOURCE_DIR}/resources/scripts)
    set(destino ${CMAKE_BINARY_DIR}/referencia)
    file(GLOB textos CONFIGURE_DEPENDS ${origen}/*.txt)
    add_executable(escribe_referencia ${si_hace_falta} ${origen}/escribe.cpp)
    target_link_libraries(escribe_referencia PRIVATE Qt5::Core)
    # A tool of the build: no sanitizer looks at it.
    set_target_properties(escribe_referencia PROPERTIES COMPILE_OPTIONS "-Wall;-Wextra;-Wpedantic" LINK_OPTIONS ""
                          AUTOMOC OFF)
    add_custom_command(OUTPUT ${destino}/referencia.cpp
        COMMAND escribe_referencia ${origen} ${destino}
        COMMAND Qt5::rcc --name referencia --output ${destino}/referencia.cpp ${destino}/referencia.qrc
        DEPENDS escribe_referencia ${textos}
        COMMENT "Writing the reference of the script classes" VERBATIM)
    set_source_files_properties(${destino}/referencia.cpp PROPERTIES SKIP_AUTOGEN ON)
    target_sources(${biblioteca} PRIVATE ${destino}/referencia.cpp)
endfunction()
