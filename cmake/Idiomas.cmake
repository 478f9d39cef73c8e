# zcl_idiomas(LIBRARY NAME FOLDERS): compiles the translations resources/idiomas/NAME_*.ts into the library, under
# ":/Resources/". The target "idiomas" brings them up to date with the texts in the sources of the folders; what is not
# translated yet is shown in Spanish.
get_target_property(qmake Qt5::qmake IMPORTED_LOCATION)
get_filename_component(qt_herramientas ${qmake} DIRECTORY)
find_program(LRELEASE lrelease HINTS ${qt_herramientas} REQUIRED)
find_program(LUPDATE lupdate HINTS ${qt_herramientas} REQUIRED)
add_custom_target(idiomas)

function(zcl_idiomas biblioteca nombre)
    set(destino ${CMAKE_BINARY_DIR}/idiomas/${nombre})
    get_filename_component(carpeta ${nombre} DIRECTORY)
    string(MAKE_C_IDENTIFIER idiomas_${nombre} objetivo)
    file(GLOB textos CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/resources/idiomas/${nombre}_*.ts)
    set(lista "<RCC><qresource prefix=\"/Resources/${carpeta}\">\n")
    foreach(texto ${textos})
        get_filename_component(compilado ${texto} NAME_WE)
        add_custom_command(OUTPUT ${destino}/${compilado}.qm
            COMMAND ${LRELEASE} -silent ${texto} -qm ${destino}/${compilado}.qm
            DEPENDS ${texto} VERBATIM)
        list(APPEND compilados ${destino}/${compilado}.qm)
        string(APPEND lista "<file>${compilado}.qm</file>\n")
    endforeach()
    file(CONFIGURE OUTPUT ${destino}/lista.qrc CONTENT "${lista}</qresource></RCC>\n" @ONLY)
    add_custom_command(OUTPUT ${destino}/${objetivo}.cpp
        COMMAND Qt5::rcc --name ${objetivo} --output ${destino}/${objetivo}.cpp ${destino}/lista.qrc
        DEPENDS ${compilados} ${destino}/lista.qrc VERBATIM)
    set_source_files_properties(${destino}/${objetivo}.cpp PROPERTIES SKIP_AUTOGEN ON SKIP_UNITY_BUILD_INCLUSION ON)
    target_sources(${biblioteca} PRIVATE ${destino}/${objetivo}.cpp)

    add_custom_target(${objetivo}
        COMMAND ${LUPDATE} -silent -no-obsolete -locations none -disable-heuristic sametext
                -disable-heuristic similartext -disable-heuristic number -I . ${ARGN} -ts ${textos}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} VERBATIM)
    add_dependencies(idiomas ${objetivo})
endfunction()
