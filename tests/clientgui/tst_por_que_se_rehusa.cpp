#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/kinds/Trigger.h"
#include "core/model/ZCBankDir.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QTemporaryFile>
#include <QVBoxLayout>

/// A rule of the solution says why it refuses, and whoever is refused reads that, wherever he works.
class tst_por_que_se_rehusa : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase()
    {
        m_ventana.reset();
        Termina();
    }
    void enUnFormulario();
    void enMemoria();
    void alEliminar();
    void enLaRejilla();
    void enLaRejillaAvanzada();
    void alFinalDeUnaImportacion();
    void unNumeroSinSitio();
    void unCodigoMasLargo();
    void unGuionSinTransaccion();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void Limita(const Solucion& solucion)
    {
        ZCMapObjeto* lineas = solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("LINEAS"));
        for (const EMITipoTrigger tipo : {trgAltaAnterior, trgModificacionAnterior})
            PonPasos(CrearTriggerTabla(lineas, tipo), {{ciIf, {"#CANTIDAD=1313"}, Rehusa("\"Tantas no se venden\"")}});
        PonPasos(CrearTriggerTabla(lineas, trgBajaAnterior),
                 {{ciIf, {"#CANTIDAD=777"}, Rehusa("\"Las 777 se quedan\"")}});
        ZCMapObjeto* formas = solucion.datos->GetObjeto(moTabla, Id("FORMAS_PAGO"));
        ZCMapObjeto* entero = CrearIndice(formas, tiAceptaRepetidas);
        entero->SetIdentificadorOnly(Id("ENTERO"), true);
        CrearParteIndiceCampoCompleto(entero, GetCampoByIDPrimario(formas, Id("NAME")));
        ClienteRibera::PedidosEnMemoria(solucion);
        PonPasos(CrearTriggerTabla(solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("PEDIDOS")),
                                   trgModificacionAnterior),
                 {{ciIf, {"#NOTA=\"no\""}, Rehusa("\"Esa nota no vale\"")},
                  {ciElseIf, {"#NOTA=\"mal\""}, {{ciModificarCampo, {"NOTA", "choose(9,1)"}, {}}}},
                  {ciElseIf,
                   {"#NOTA=\"siete\""},
                   {{ciCargarHistorico,
                     {"LINEAS_PEDIDO_ID"},
                     {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"CANTIDAD", "7"}, {}}}}}}}},
                  {ciElse, {}, {{ciMensaje, {"\"Se anota\""}, {}}}}});
        PonPasos(CrearTriggerTabla(solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("LINEAS_PEDIDO")),
                                   trgModificacionAnterior),
                 {{ciIf, {"#CANTIDAD=7"}, Rehusa("\"No hay siete\"")}});
    }
    /// Tells once, and nothing else.
    void SeHaDicho(const char* motivo)
    {
        QTRY_COMPARE(m_mensajes.size(), 1);
        Foto(QApplication::activeWindow(), QTest::currentTestFunction());
        QVERIFY2(m_mensajes.first().contains(motivo), qPrintable(m_mensajes.first()));
        m_mensajes.clear();
    }
    /// The line in a view of lists.
    template<class V>
    V* AbreLista(EMITipoMapObjeto tipo, const char* id)
    {
        m_ventana = std::make_unique<QWidget>();
        ZCIdentificadorRef ref;
        ref.Componer("ribera.zca", ZCIdentificadorPrimario(id));
        auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("LINEAS").release());
        procesador->InitObjetoMain(GetEstibador()->GetObjeto(tipo, ref));
        ZCTabladir lista;
        lista.Add(m_linea);
        procesador->SetTabladir(lista);
        auto* vista = new V(m_ventana.get());
        (new QVBoxLayout(m_ventana.get()))->addWidget(vista);
        m_ventana->resize(1000, 300);
        const bool bien = vista->InitProcesador(procesador);
        m_ventana->show();
        return bien && QTest::qWaitForWindowActive(m_ventana.get()) ? vista : nullptr;
    }

    std::unique_ptr<QWidget> m_ventana;
    zdir m_linea = 0;
    QString m_factura;
};

void tst_por_que_se_rehusa::initTestCase()
{
    const QString motivo = Arranca(this, Limita);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    m_otro->Agrega(factura);
    m_factura = factura.Texto("ID");
    Ficha linea = m_otro->Nueva("LINEAS");
    linea.Pon("FACTURA", m_factura).Pon("ARTICULO", "GRA001").Pon("CANTIDAD", 777).Pon("PRECIO", 10);
    m_otro->Agrega(linea);
    m_otro->Confirma();
    m_linea = linea.GetRegistro().GetDir();
}

void tst_por_que_se_rehusa::enUnFormulario()
{
    const auto dialogo = Abre("LINEA", "LINEAS", m_linea);
    QVERIFY(dialogo);
    Teclea("CANTIDAD", "1313");
    Pulsa("ACEPTAR");
    SeHaDicho("Tantas no se venden");
    QVERIFY(dialogo->isVisible());
}

/// The rule itself runs in the client then.
void tst_por_que_se_rehusa::enMemoria()
{
    const auto pedido = m_cliente->NuevaFicha("PEDIDOS");
    pedido->SetCampo(pedido->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("CLIENTE")),
                     QStringLiteral("1"));
    QVERIFY(pedido->Agregar(0));
    const auto linea = m_cliente->NuevaFicha("LINEAS_PEDIDO");
    QString codigo;
    pedido->GetRegistro()->GetCampoCodigo(codigo);
    linea->SetCampo(linea->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("PEDIDO")), codigo);
    QVERIFY(linea->Agregar(0));
    const auto dialogo = Abre("PEDIDO", "PEDIDOS", pedido->GetDir());
    QVERIFY(dialogo);
    for (const auto& [nota, dicho] : {std::pair("no", "Esa nota no vale"),
                                      {"mal", "Parámetro posición incorrecto"},
                                      {"siete", ": No hay siete"},
                                      {"ya", "Se anota"}}) {
        Teclea("NOTA", nota);
        Pulsa("ACEPTAR");
        SeHaDicho(dicho);
        QTRY_COMPARE(dialogo->isVisible(), nota != QString("ya"));
    }
}

void tst_por_que_se_rehusa::alEliminar()
{
    const auto dialogo = Abre("LINEA", "LINEAS", m_linea);
    QVERIFY(dialogo);
    Responde(QMessageBox::Yes);
    Pulsa("ELIMINAR");
    SeHaDicho("Las 777 se quedan");
    QVERIFY(dialogo->isVisible());
}

void tst_por_que_se_rehusa::enLaRejilla()
{
    auto* rejilla = AbreLista<ZCPVControlRejilla>(moRejilla, "LINEAS");
    QVERIFY(rejilla);
    auto* tabla = rejilla->findChild<ZCMapRejillaTableView*>();
    constexpr int cantidad = 3;
    tabla->setFocus();
    tabla->setCurrentIndex(tabla->model()->index(0, cantidad));
    QTest::keyClick(tabla, Qt::Key_F2);
    QTRY_VERIFY(tabla->indexWidget(tabla->currentIndex()));
    QTest::keyClick(tabla->indexWidget(tabla->currentIndex()), Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(tabla->indexWidget(tabla->currentIndex()), "1313");
    QTest::keyClick(tabla->indexWidget(tabla->currentIndex()), Qt::Key_Return);
    SeHaDicho("Tantas no se venden");
    rejilla->CancelaEdicion();
}

void tst_por_que_se_rehusa::enLaRejillaAvanzada()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    constexpr int cantidad = 5;
    SetEditorTitanCol(GetColumnaTitanGrid(caja->GetObjeto(moTitanGrid, ZCIdentificadorPrimario("VENTAS")), cantidad),
                      edtAuto);
    auto* rejilla = AbreLista<ZCPVControlTitanGrid>(moTitanGrid, "VENTAS");
    QVERIFY(rejilla);
    Qtitan::GridTableView* tabla = rejilla->findChild<Qtitan::Grid*>()->rootView();
    rejilla->SelectDir(m_linea);
    tabla->setFocus();
    tabla->setFocusedColumnIndex(cantidad, {}, 0);
    QTest::keyClick(tabla, Qt::Key_Return);
    QWidget* editor = tabla->indexWidget(tabla->currentIndex());
    QVERIFY(editor);
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(editor, "1313");
    QTest::keyClick(editor, Qt::Key_Return);
    QVERIFY(!rejilla->AceptaEdicion());
    SeHaDicho("Tantas no se venden");
    rejilla->CancelaEdicion();
}

void tst_por_que_se_rehusa::alFinalDeUnaImportacion()
{
    QTemporaryFile fichero;
    QVERIFY(fichero.open() && fichero.write("5\n1313\n7\n") > 0 && fichero.flush());
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* importa = Nuevo(caja, moProceso, "IMPORTA", "Importar líneas");
    for (const char* variable : {"OK", "HAY"})
        PonVariable(importa, variable, tvBooleano);
    PonVariable(importa, "N", tvNumerico);
    const QByteArray ruta = '"' + fichero.fileName().toUtf8() + '"', factura = '"' + m_factura.toUtf8() + '"';
    PonPasos(importa, {{ciFicheroAbrir,
                        {"lineas", ruta.constData(), "0", "OK", "UTF-8"},
                        {{ciSetVariableLocal, {"HAY", "1"}, {}},
                         {ciFor,
                          {"N", "1", "HAY", "1"},
                          {{ciFicheroLeerLinea, {"lineas", "LINEA", "HAY"}, {}},
                           {ciIf,
                            {"HAY"},
                            {{ciCrearNuevaFichaMemoria,
                              {"linea", "LINEAS"},
                              {{ciModificarCampo, {"FACTURA", factura.constData()}, {}},
                               {ciModificarCampo, {"CANTIDAD", "LINEA"}, {}}}},
                             {ciAltaFicha, {"linea"}, {}}}}}}}}});
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), importa);
    QVERIFY(procesador.EjecutarProceso(importa, nullptr, nullptr));
    SeHaDicho("Fichas que no se han guardado: 1. La primera: Tantas no se venden");
    QCOMPARE(m_otro->Lee("LINEAS", "ID", m_factura).size(), 3);
}

/// It would be there as another one. Below nought a field without a sign is empty, as many want it.
void tst_por_que_se_rehusa::unNumeroSinSitio()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* calcula = Nuevo(caja, moProceso, "CALCULA_DE_MAS", "Calcula de más");
    PonPasos(calcula, {{ciCrearNuevaFichaMemoria,
                        {"linea", "LINEAS"},
                        {{ciModificarCampo, {"CANTIDAD", "3000*3000000"}, {}},
                         {ciModificarCampo, {"PRECIO", "3-5"}, {}},
                         {ciModificarCampo, {"DESCUENTO", "2"}, {}}}}});
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), calcula);
    QVERIFY(procesador.EjecutarProceso(calcula, nullptr, nullptr));
    SeHaDicho("Calcula de más: no se ha podido hacer todo.\nNúmeros que no caben en su campo, y se han quedado en su "
              "máximo: 1. El primero: 9000000000 (CANTIDAD)");
    // A function would tell it for every row of a list.
    ZCMapObjeto* funcion = Nuevo(caja, moFuncion, "CUENTA_DE_MAS", "Cuenta de más");
    PonPasos(funcion,
             {{ciCrearNuevaFichaMemoria, {"linea", "LINEAS"}, {{ciModificarCampo, {"CANTIDAD", "3000*3000000"}, {}}}}});
    procesador.CalcularFormula(Formula("fun:ribera.zca@CUENTA_DE_MAS()"));
    QCOMPARE(m_mensajes.join('|'), QString());
}

/// It belongs to nobody, also where somebody has its beginning: a list is empty, and of a link people are told.
void tst_por_que_se_rehusa::unCodigoMasLargo()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    ZCMapObjeto* lee = Nuevo(caja, moProceso, "LEE_DE_MAS", "Lee un código");
    const auto dice = [](const char* codigo, const char* texto) {
        return Paso{ciCargarLista,
                    {"FORMAS_PAGO", "ID", codigo},
                    {{ciRecorrerListaSoloLectura, {}, {{ciMensaje, {texto, "0"}, {}}}}}};
    };
    PonPasos(lee, {dice("\"CONTADO\"", "\"Otra\""), dice("\"con  \"", "#NAME")});
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), lee);
    QVERIFY(procesador.EjecutarProceso(lee, nullptr, nullptr));
    SeHaDicho("Al contado");
    // A name is found as it was stored, also by who reads it again from where it is longer.
    const QString nombre = QStringLiteral("Transferencia ").repeated(9);
    m_otro->Agrega(m_otro->Nueva("FORMAS_PAGO").Pon("ID", "LAR").Pon("NAME", nombre));
    m_otro->Confirma();
    const QByteArray escrito = '"' + nombre.toUtf8() + '"';
    ZCMapObjeto* relee = Nuevo(caja, moProceso, "RELEE", "Lee un nombre");
    PonPasos(relee, {{ciCargarLista,
                      {"FORMAS_PAGO", "ENTERO", escrito.constData()},
                      {{ciRecorrerListaSoloLectura, {}, {{ciMensaje, {"#ID", "0"}, {}}}}}}});
    QVERIFY(procesador.EjecutarProceso(relee, nullptr, nullptr));
    SeHaDicho("LAR");
    ZCMapObjeto* enlaza = Nuevo(caja, moProceso, "ENLAZA_DE_MAS", "Enlaza por un código");
    PonPasos(enlaza, {{ciCrearNuevaFichaMemoria,
                       {"cliente", "CLIENTES"},
                       {{ciModificarCampo, {"FORMA_PAGO", "\"CONTADO\""}, {}},
                        {ciModificarCampo, {"FORMA_PAGO", "\"CON\""}, {}}}}});
    QVERIFY(procesador.EjecutarProceso(enlaza, nullptr, nullptr));
    SeHaDicho("han perdido el final: 1");
}

/// Nobody stores what it writes, and it may not ask.
void tst_por_que_se_rehusa::unGuionSinTransaccion()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    const auto guion = [caja](const char* id, const QByteArray& texto) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, "Una forma de pago");
        caja->GetBank().NewItemFile(QString(id) + ".js")->SetContenido(texto);
        SetLenguajeProceso(proceso, 1);
        SetPathFileScriptProceso(proceso, QStringLiteral("(CurrentProject)/%1.js").arg(id));
        return proceso;
    };
    const QByteArray escribe =
        "importClass('ZRegister'); var una = new ZRegister(theRoot); una.setTable('ribera.zcd/FORMAS_PAGO');"
        "una.setField('ID', 'G1'); una.addRegister();";
    const ZCMapObjeto* sin = guion("ESCRIBE_SIN", escribe);
    const ZCMapObjeto* con = guion("ESCRIBE_CON", "theRoot.beginTrans('Una');" + escribe + "theRoot.commitTrans();");
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), sin);
    QVERIFY(procesador.EjecutarProceso(sin, nullptr, nullptr));
    SeHaDicho("beginTrans");
    QVERIFY(procesador.EjecutarProceso(con, nullptr, nullptr));
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
    QCOMPARE(m_otro->Lee("FORMAS_PAGO", "ID", "G1").size(), 1);
}

QTEST_MAIN(tst_por_que_se_rehusa)
#include "tst_por_que_se_rehusa.moc"
