#include "core/kinds/Action.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Marco.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Tabla.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"

#include <QtTest>

#include <functional>

/// What is valid, but does nothing for the people who use it, or not what they expect, is told to the developer.
class tst_errores_sin_efecto : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase() { m_solucion = CreaSolucion(); }
    void eachIsAnError_data();
    void eachIsAnError();
    void aMenuThatLeadsNowhere();
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }

private:
    using Rompe = std::function<void(ZCMapCaja*)>;
    Solucion m_solucion{};
    QMap<QByteArray, Rompe> m_casos;
};

static ZCMapObjeto* Proceso(ZCMapCaja* caja, const char* id, const std::vector<Paso>& pasos)
{
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id);
    PonPasos(proceso, pasos);
    return proceso;
}

void tst_errores_sin_efecto::eachIsAnError_data()
{
    QTest::addColumn<QString>("error"); // nothing for what is right
    const auto caso = [this](const char* nombre, const char* error, const Rompe& rompe) {
        m_casos.insert(nombre, rompe);
        QTest::newRow(nombre) << QString::fromUtf8(error);
    };
    const auto baja = [](bool conEliminar) {
        return [conEliminar](ZCMapCaja* caja) {
            const char* id = conEliminar ? "QUE_ELIMINA" : "SOLO_MIRA";
            Formulario formulario(caja, id, id, "CLIENTES", "CLIENTE", 400, 200);
            formulario.Botones(conEliminar);
            ZCMapObjeto* rejilla =
                Nuevo(caja, moRejilla, conEliminar ? "R1" : "R2", "Lista", Busca(caja, moTabla, "CLIENTES"));
            SetFormularioBajaRejilla(rejilla, Total(formulario.Objeto()));
        };
    };
    caso("a form that deletes", "", baja(true));
    caso("a form that cannot delete", "SOLO_MIRA no elimina la ficha", baja(false));
    caso("a script that cannot be read", "CLIENTE/AJUSTA_NIF, línea 2", [](ZCMapCaja* caja) {
        auto* manejador =
            const_cast<ZCMapObjeto*>(Busca(caja, moFormulario, "CLIENTE"))->GetObjeto(moEventoSlot, Id("AJUSTA_NIF"));
        SetFileScriptEventoSlot(manejador, QStringLiteral("var nif = 1;\nif (nif {\n"));
    });
    caso("a script without its file", "No existe el fichero del script: ribera.zca/nada.js", [](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, "SIN_FICHERO", "Sin fichero");
        SetLenguajeProceso(proceso, 1);
        SetPathFileScriptProceso(proceso, QStringLiteral("ribera.zca/nada.js"));
    });
    caso("an error behind what a script includes", "mal.js, línea 2", [](ZCMapCaja* caja) {
        caja->GetBank()
            .NewItemFile(QStringLiteral("mal.js"))
            ->SetContenido("#include \"(CurrentProject)/comun/clientes.js\"\nif (mal {\n");
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, "MAL", "Mal");
        SetLenguajeProceso(proceso, 1);
        SetPathFileScriptProceso(proceso, QStringLiteral("ribera.zca/mal.js"));
    });
    caso("a counter of text", "escriba \"\"+CUENTA+1", [](ZCMapCaja* caja) {
        Proceso(caja, "CUENTA_MAL",
                {{ciSetVariableLocal, {"CUENTA", "CUENTA+1"}, {}}, {ciMensaje, {"CUENTA", "0"}, {}}});
    });
    caso("a comparison of text", "La variable EDAD guarda texto", [](ZCMapCaja* caja) {
        Proceso(caja, "COMPARA_MAL",
                {{ciPedirDato, {"\"Edad\"", "EDAD", "0"}, {}}, {ciIf, {"EDAD>9"}, {{ciMensaje, {"\"Sí\"", "0"}, {}}}}});
    });
    caso("a text that grows", "", [](ZCMapCaja* caja) {
        Proceso(caja, "TEXTO_BIEN",
                {{ciSetVariableLocal, {"LISTA", "LISTA+\", \""}, {}}, {ciSetVariableLocal, {"LISTA", "LISTA+1"}, {}}});
    });
    caso("a number joined on purpose", "", [](ZCMapCaja* caja) {
        Proceso(caja, "JUNTA_BIEN", {{ciSetVariableLocal, {"N", "5"}, {}}, {ciMensaje, {"\"\"+N+1", "0"}, {}}});
    });
    caso("an action without an object", "ACCION_VACIA Objeto 1: Sin objeto",
         [](ZCMapCaja* caja) { Nuevo(caja, moAction, "ACCION_VACIA", "Nada"); });
    caso("an entry of a menu without a name", "SIN_NOMBRE no se ve en el menú", [](ZCMapCaja* caja) {
        Accion(caja, "SIN_NOMBRE", "", "CLIENTE", {Total(caja, moFormulario, "CLIENTE")});
        Lanzador(Nuevo(caja, moMenu, "CON_HUECO", "Menú"), "SIN_NOMBRE");
    });
    caso("a search without components", "No encuentra ninguna ficha",
         [](ZCMapCaja* caja) { Nuevo(caja, moBusqueda, "NADA", "Nada", Busca(caja, moTabla, "CLIENTES")); });
    caso("a process that hands nothing on", "NO_ENTREGA no entrega nada al objeto siguiente", [](ZCMapCaja* caja) {
        Accion(caja, "ABRE_NADA", "Nada", "CLIENTE",
               {Total(Proceso(caja, "NO_ENTREGA", {})), Total(caja, moRejilla, "CLIENTES")});
    });
    caso("a process whose lines add nothing", "le falta una línea «Añadir lista a la salida»", [](ZCMapCaja* caja) {
        ZCMapObjeto* proceso = Proceso(caja, "VACIO", {});
        SetTablaDestinoProceso(proceso, Ref(caja, moTabla, "CLIENTES"));
        SetTipoDestinoProceso(proceso, odLista);
        Accion(caja, "ABRE_VACIO", "Nada", "CLIENTE", {Total(proceso), Total(caja, moRejilla, "CLIENTES")});
    });
    caso("a list of something else", "CLIENTES no hace nada: no trabaja con lo que le entrega", [](ZCMapCaja* caja) {
        Accion(caja, "ABRE_OTRA", "Nada", "CLIENTE",
               {Total(caja, moBusqueda, "POR_REPONER"), Total(caja, moRejilla, "CLIENTES")});
    });
    const auto importa = [](const char* id, const std::vector<Paso>& antes, const std::vector<Paso>& dentro,
                            const std::vector<Paso>& detras = {}) {
        return [=](ZCMapCaja* caja) {
            std::vector<Paso> pasos{{ciCrearNuevaFichaMemoria, {"ficha", "CLIENTES"}, antes},
                                    {ciAltaFicha, {"ficha"}, dentro}};
            pasos.insert(pasos.end(), detras.begin(), detras.end());
            Proceso(caja, id, pasos);
        };
    };
    const Paso pone{ciModificarCampo, {"NAME", "\"Uno\""}, {}};
    caso("a field that is changed too late", "ya ha guardado la ficha",
         importa("TARDE", {}, {{ciSetVariableLocal, {"N", "#ID"}, {}}, {ciIf, {"1"}, {pone}}, pone}));
    caso("a field that is changed in time", "", importa("A_TIEMPO", {pone}, {{ciSetVariableLocal, {"N", "#ID"}, {}}}));
    caso("a changed field that is read", "",
         importa("LEIDO", {pone}, {pone, {ciSetVariableLocal, {"N", "#NAME"}, {}}}));
    caso("a record that is stored twice", "", importa("DOS", {pone}, {pone}, {{ciAltaFicha, {"ficha"}, {}}}));
    const auto repite = [](const char* id, const char* llama, const char* modo) {
        return [=](ZCMapCaja* caja) {
            ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, id, Busca(caja, moTabla, "FACTURAS"));
            SetTipoOrigenProceso(proceso, odFicha);
            PonPasos(proceso, {{ciTuboFicha, {"OTRA_FACTURA"}, {}}});
            Proceso(caja, llama,
                    {{ciCargarLista,
                      {"FACTURAS", "ID"},
                      {{ciRecorrerListaSoloLectura, {}, {{ciEjecutarProceso, {id, modo}, {}}}}}}});
        };
    };
    caso("a pipe that only clients have", "el servidor, que no tiene este comando", repite("ALLI", "LLAMA_ALLI", "2"));
    caso("a pipe where it runs", "", repite("AQUI", "LLAMA_AQUI", "0"));
    caso("a pipe behind another process", "el servidor, que no tiene este comando", [repite](ZCMapCaja* caja) {
        repite("DETRAS", "LLAMA_DETRAS", "0")(caja);
        Proceso(caja, "ENCARGA", {{ciEjecutarProceso, {"LLAMA_DETRAS", "2"}, {}}});
    });
    for (const bool enServidor : {true, false})
        caso(enServidor ? "a table in memory on the server" : "a table in memory where it is",
             enServidor ? "está en la memoria de cada usuario" : "", [this, enServidor](ZCMapCaja* caja) {
                 const char* const id = enServidor ? "HOJA_ALLI" : "HOJA_AQUI";
                 Tabla hoja(m_solucion.datos, id, id, id);
                 hoja.Codigo("Número", gclSiguiente, 4);
                 hoja.Indice("ID", "Número", tiClaveUnica, {"ID"});
                 SetResidenciaTabla(hoja.Objeto(), rtMemoria);
                 Proceso(caja, id, {{ciCargarLista, {id, "ID"}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}});
                 Proceso(caja, enServidor ? "PIDE_ALLI" : "PIDE_AQUI",
                         {{ciEjecutarProceso, {id, enServidor ? "2" : "0"}, {}}});
             });
    caso("a question that nobody hears", "el servidor, que no tiene este comando", [](ZCMapCaja* caja) {
        Proceso(caja, "PREGUNTA", {{ciPedirDato, {"\"Precio\"", "PRECIO", "0"}, {}}});
        Proceso(caja, "ENCARGA_PREGUNTA", {{ciEjecutarProceso, {"PREGUNTA", "2"}, {}}});
    });
    caso("a search for other programs", "el servidor, que no tiene este comando", [](ZCMapCaja* caja) {
        ZCMapObjeto* funcion = Nuevo(caja, moFuncion, "DE_FUERA", "De fuera");
        funcion->SetEstilos(eoEjecutableEnRemoto);
        PonPasos(funcion, {{ciBusqueda, {"VENCIDAS"}, {}}});
    });
}

void tst_errores_sin_efecto::eachIsAnError()
{
    QFETCH(QString, error);
    const QStringList antes = ErroresSolucion(m_solucion);
    m_casos.value(QTest::currentDataTag())(m_solucion.aplicacion);
    QStringList nuevos = ErroresSolucion(m_solucion);
    for (const QString& viejo : antes)
        nuevos.removeOne(viejo);
    QCOMPARE(nuevos.isEmpty(), error.isEmpty());
    QVERIFY2(nuevos.join(QLatin1Char('\n')).contains(error), qPrintable(nuevos.join(QLatin1Char('\n'))));
}

/// An application with a list, but nothing in its menu. One that others inherit need not be opened by itself.
void tst_errores_sin_efecto::aMenuThatLeadsNowhere()
{
    ZCMapCaja* nueva = GetEstibador()->NewCajaAplicacion();
    nueva->SetIdentificador(QStringLiteral("nueva.zca"));
    nueva->AddCajaHeredada(m_solucion.datos);
    ZCMapObjeto* marco = mapwizard_createMarcoEstandar(nueva, QStringLiteral("Nueva"));
    const auto errores = [&] { return ErroresSolucion({m_solucion.datos, nueva}).filter(QStringLiteral("AUTOEXEC")); };
    QCOMPARE(errores(), QStringList());
    Nuevo(nueva, moRejilla, "LISTA", "Lista", Busca(nueva, moTabla, "CLIENTES"));
    QCOMPARE(errores().size(), 1);
    ZCMapObjeto* accion = Nuevo(nueva, moAction, "ABRE", "Abre");
    Lanzador(GetEstibador()->GetObjeto(moMenu, GetMenuMarco(marco)), "ABRE");
    QCOMPARE(errores(), QStringList());
    delete accion;
}

QTEST_GUILESS_MAIN(tst_errores_sin_efecto)
#include "tst_errores_sin_efecto.moc"
