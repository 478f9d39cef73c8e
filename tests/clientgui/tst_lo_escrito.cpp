#include "basegui/editors/ZCTecleado.h"
#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlCeldas.h"
#include "clientgui/lists/LeeEscrito.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/Control.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TitanCol.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QClipboard>
#include <QComboBox>
#include <QLabel>
#include <QVBoxLayout>

/// Whatever is typed or pasted into a field, in a form and in both grids: it is stored as the field shows it, or it
/// stays there with a reason, and nothing is stored.
class tst_lo_escrito : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cleanup() { m_dialogo.reset(); }
    void loQueSeVeSeGuarda_data();
    void loQueSeVeSeGuarda();
    void unaFechaEsLaMismaEnTodaLaLista();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    enum EVista { EnFormulario, EnRejilla, EnAvanzada, EnLinea }; ///< the last: in an editor of text, whatever it is
    enum EManera { Tecleado = 1, Pegado = 2 };
    /// A record to write in.
    zdir CreaFicha(const QByteArray& tabla);
    /// The field of the record in a view of that kind, ready to be written in. It has the keyboard.
    QWidget* Edita(EVista, const char* tabla, const char* formula, zdir);
    static QString Texto(const QWidget* editor)
    {
        for (const char* propiedad : {"plainText", "currentText", "text"})
            if (editor->property(propiedad).isValid())
                return editor->property(propiedad).toString();
        return {};
    }

    ZCMapCaja* m_caja = nullptr;
    std::unique_ptr<QDialog> m_dialogo;
    QWidget* m_fuera = nullptr; ///< a click there leaves the field, and stores
};

void tst_lo_escrito::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    // Only this client knows it: its records live in memory.
    ZCMapCaja* datos = GetEstibador()->GetCaja("ribera.zcd");
    datos->SetBloqueada(true);
    Tabla citas(datos, "CITAS", "Citas", "Cita");
    citas.Codigo("Código", gclSiguiente, 5);
    citas.Simple("HORA", "Hora", tcHora);
    citas.Simple("AVISO", "Aviso", tcTiempo);
    citas.Simple("DIA", "Día", tcFecha);
    citas.Numero("HORAS", "Horas", 3, 1);
    citas.Indice("ID", "Código", tiClaveUnica, {"ID"});
    SetResidenciaTabla(citas.Objeto(), rtMemoria);
    auto* sucursal = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    sucursal->CreaCachesRegistros();
    sucursal->CreaTablasEnMemoria();
}

void tst_lo_escrito::loQueSeVeSeGuarda_data()
{
    QTest::addColumn<int>("vista");
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QByteArray>("formula");
    QTest::addColumn<QString>("escrito");
    QTest::addColumn<bool>("vale");
    QTest::addColumn<bool>("pega");
    const struct
    {
        const char *tabla, *formula, *escrito;
        bool vale;
        int vistas = 7, maneras = 3; ///< bits
    } casos[] = {{"CLIENTES", "#CP", "26001", true},
                 {"CLIENTES", "#CP", "26@01", false},
                 {"CLIENTES", "#CP", "26001-1234", false},
                 {"CLIENTES", "#NAME", "Peña y Cía.", true},
                 {"CLIENTES", "#NAME", "Uno de cuyo nombre no cabe todo en el campo que hay", false},
                 {"CLIENTES", "#TELEFONO", "+34 600 123 456", true},
                 {"CLIENTES", "#TELEFONO", "+34 600 Ω", false},
                 {"CLIENTES", "#ALTA", "05/03/2026", true},
                 {"CLIENTES", "#ALTA", "31/02/2026", false},
                 {"CLIENTES", "#ALTA", "05/03/2026 no", false},
                 {"CITAS", "#HORA", "18:30", true, 15},
                 {"CITAS", "#HORA", "12:5x", false, 15},
                 {"CITAS", "#HORA", "6:30 PM", false, 15},
                 {"CITAS", "#AVISO", "05/03/2026 18:30", true},
                 {"CITAS", "#AVISO", "05/03/2026 a las 18", false, 15},
                 {"CITAS", "#DIA", "05/03/2026", true, 1 << EnLinea},
                 {"CITAS", "#DIA", "31/02/26", false, 1 << EnLinea},
                 {"CITAS", "#HORAS", "2.5", true, 1 << EnLinea},
                 {"CITAS", "#HORAS", "2,5 h", false, 1 << EnLinea},
                 {"CITAS", "#HORAS", "2.000", false, 1 << EnLinea},
                 {"CLIENTES", "#NOTAS", "Llamar antes, 10 € de «porte»", true, 1 << EnFormulario},
                 {"CLIENTES", "#TIPO", "Hotel", true, 7, Tecleado},
                 {"LINEAS", "#SERVIDA", "Sí", true, 1 << EnRejilla, Tecleado},
                 {"LINEAS", "#CANTIDAD", "-12", true},
                 {"LINEAS", "#CANTIDAD", "2,5", false},
                 {"LINEAS", "#PRECIO", "12,50", true},
                 {"LINEAS", "#PRECIO", "1,250", false},
                 {"LINEAS", "#PRECIO", "12,505", false},
                 {"LINEAS", "#PRECIO", "8400026000014", false},
                 {"LINEAS", "#DESCUENTO", "100,00", true},
                 {"LINEAS", "#DESCUENTO", "101,00", false},
                 {"LINEAS", "#ARTICULO.NAME", "Molinillo manual", true},
                 {"LINEAS", "#ARTICULO.NAME", "Molinillo que no hay", false},
                 {"LINEAS", "#ARTICULO.ID", "GRA002", true},
                 {"LINEAS", "#ARTICULO.ID", "GRA0029", false}};
    const char* const vistas[] = {"form", "grid", "advanced grid", "line"};
    for (const auto& caso : casos)
        for (const int vista : {EnFormulario, EnRejilla, EnAvanzada, EnLinea})
            for (const int manera : {Tecleado, Pegado})
                if (caso.vistas & 1 << vista && caso.maneras & manera)
                    QTest::addRow("%s, %s, %s %s", vistas[vista], caso.formula, caso.escrito,
                                  manera == Pegado ? "pasted" : "typed")
                        << vista << QByteArray(caso.tabla) << QByteArray(caso.formula) << QString(caso.escrito)
                        << caso.vale << (manera == Pegado);
}

QWidget* tst_lo_escrito::Edita(EVista vista, const char* tabla, const char* formula, zdir n)
{
    const QByteArray campo = QByteArray(formula + 1).replace('.', '_');
    const QByteArray nombre = (vista == EnLinea ? "LINEA_" : "ESCRITO_") + campo;
    const char* const control = campo.constData();
    const char* const id = nombre.constData();
    const bool formulario = vista == EnFormulario || vista == EnLinea;
    const EMITipoMapObjeto kind = formulario ? moFormulario : vista == EnRejilla ? moRejilla : moTitanGrid;
    if (!m_caja->GetObjeto(kind, Id(id))) {
        if (formulario) {
            Formulario formulario(m_caja, id, "Escrito", tabla, "CLIENTE", 600, 200);
            formulario.Columna(16, 16, 100, 300);
            ZCMapObjeto* editor = formulario.Campo(formula);
            if (vista == EnLinea)
                SetTipoControl(editor, ctEdicionAlfabetica);
            formulario.Botones();
        } else if (vista == EnRejilla) {
            HazEditable(Rejilla(m_caja, id, "Escrito", tabla, nullptr, {{formula, "Escrito", 400}}), {formula});
        } else {
            ZCMapObjeto* rejilla = Nuevo(m_caja, moTitanGrid, id, "Escrito", Busca(m_caja, moTabla, tabla));
            ZCMapObjeto* columna = Nuevo(rejilla, moTitanCol, control, "Escrito");
            SetContenidoCuerpoTitanCol(columna, Formula(formula));
            SetAnchoTitanCol(columna, 400);
            SetEditorTitanCol(columna, edtAuto);
            SetEditorFocusPolicyTitanCol(columna, Qtitan::DefaultActivation);
        }
    }
    if (formulario) {
        m_dialogo = Abre(id, tabla, n);
        m_fuera = m_dialogo ? Control<QWidget>("ACEPTAR") : nullptr;
        auto* editor = m_dialogo ? Control<QWidget>(control) : nullptr;
        if (editor)
            editor->setFocus();
        return editor;
    }
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha(tabla).release());
    procesador->InitObjetoMain(Busca(m_caja, kind, id));
    ZCTabladir lista;
    lista.Add(n);
    procesador->SetTabladir(lista);
    auto dialogo = std::make_unique<ZCPVCDlg>(nullptr, false);
    if (!dialogo->InitProcesador(procesador))
        return nullptr;
    QAbstractItemView* celdas = dialogo->findChild<ZCMapRejillaTableView*>();
    if (vista == EnAvanzada)
        celdas = dialogo->findChild<Qtitan::Grid*>()->rootView();
    m_fuera = new QLineEdit(dialogo.get());
    // A list that drops down covers what is below.
    static_cast<QBoxLayout*>(dialogo->layout())->insertWidget(0, m_fuera);
    dialogo->resize(700, 300);
    dialogo->show();
    m_dialogo = std::move(dialogo);
    const QModelIndex celda = celdas->model()->index(0, 0);
    if (!QTest::qWaitForWindowActive(m_dialogo.get()) ||
        !QTest::qWaitFor([&] { return celda.data().toString() != QLatin1String("..."); }))
        return nullptr;
    QTest::mouseClick(m_dialogo->windowHandle(), Qt::LeftButton, {},
                      celdas->viewport()->mapTo(m_dialogo.get(), celdas->visualRect(celda).center()));
    const auto editor = [&] {
        QWidget* widget = celdas->indexWidget(celda);
        return widget && widget->isVisible() ? widget : nullptr;
    };
    if (!editor())
        QTest::keyClick(m_dialogo->windowHandle(), Qt::Key_F2);
    QTest::qWaitFor([&] { return editor(); });
    return editor();
}

zdir tst_lo_escrito::CreaFicha(const QByteArray& tabla)
{
    if (tabla == "CITAS") {
        const auto cita = m_cliente->NuevaFicha(tabla.constData());
        cita->InitContenidos();
        return cita->Agregar(0) ? cita->GetDir() : 0;
    }
    Ficha ficha = m_otro->Nueva(tabla.constData());
    if (tabla == "LINEAS") {
        Ficha factura = m_otro->Nueva("FACTURAS");
        factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
        m_otro->Agrega(factura);
        ficha.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", "GRA001").Pon("CANTIDAD", 2);
    } else {
        ficha.Pon("NAME", "Antes").Pon("ALTA", QDate(2020, 1, 2));
    }
    m_otro->Agrega(ficha);
    m_otro->Confirma();
    return ficha.GetRegistro().GetDir();
}

void tst_lo_escrito::loQueSeVeSeGuarda()
{
    QFETCH(int, vista);
    QFETCH(QByteArray, tabla);
    QFETCH(QByteArray, formula);
    QFETCH(QString, escrito);
    QFETCH(bool, vale);
    QFETCH(bool, pega);
    const zdir n = CreaFicha(tabla);
    QVERIFY(n);

    QPointer<QWidget> editor = Edita(EVista(vista), tabla.constData(), formula.constData(), n);
    QVERIFY(editor);
    const QString antes = Texto(editor);
    QVERIFY(antes != escrito);
    QWindow* ventana = m_dialogo->windowHandle();
    if (!qobject_cast<QComboBox*>(editor))
        QTest::keyClick(ventana, Qt::Key_A, Qt::ControlModifier);
    if (pega) {
        QApplication::clipboard()->setText(escrito);
        QTest::keyClick(ventana, Qt::Key_V, Qt::ControlModifier);
    } else {
        for (const QChar letra : escrito)
            QTest::sendKeyEvent(QTest::Click, ventana, Qt::Key(letra.toUpper().unicode()), QString(letra), {});
    }
    QCOMPARE(Texto(editor), escrito);
    const QPoint fuera = m_fuera->mapTo(m_dialogo.get(), m_fuera->rect().center());
    if (QApplication::activePopupWidget())
        QTest::mouseClick(ventana, Qt::LeftButton, {}, fuera); // closes the list
    QTest::mouseClick(ventana, Qt::LeftButton, {}, fuera);
    QCoreApplication::processEvents();
    if (!vale) {
        QVERIFY(editor && editor->isVisible());
        QCOMPARE(Texto(editor), escrito);
        const QString motivo = ZCTecleado::MotivoDe(editor);
        const auto rotulos = m_dialogo->findChildren<QLabel*>();
        QVERIFY(!motivo.isEmpty());
        QVERIFY(std::any_of(rotulos.begin(), rotulos.end(),
                            [&](const QLabel* r) { return r->isVisible() && r->text() == motivo; }));
    }
    // Somebody else sees it, or what was there before.
    m_dialogo.reset();
    editor = Edita(EVista(vista), tabla.constData(), formula.constData(), n);
    QVERIFY(editor);
    QCOMPARE(Texto(editor), vale ? escrito : antes);
}

/// "Modificar campo" reads a date as a form does.
void tst_lo_escrito::unaFechaEsLaMismaEnTodaLaLista()
{
    const ZCMapObjeto* citas = Busca(GetEstibador()->GetCaja("ribera.zcd"), moTabla, "CITAS");
    const int este = QDate::currentDate().year();
    const struct
    {
        const char *campo, *escrito;
        QDateTime leido;
    } casos[] = {
        {"DIA", "3/4/75", QDateTime({1975, 4, 3}, {0, 0})},      {"DIA", "3/4", QDateTime({este, 4, 3}, {0, 0})},
        {"DIA", "030427", QDateTime({2027, 4, 3}, {0, 0})},      {"DIA", "3 abril", QDateTime({este, 4, 3}, {0, 0})},
        {"DIA", "2027-04-03", QDateTime({2027, 4, 3}, {0, 0})},  {"DIA", "31/02/2027", {}},
        {"AVISO", "3/4/75 9:5", QDateTime({1975, 4, 3}, {9, 5})}};
    for (const auto& caso : casos) {
        ZCDato valor;
        QCOMPARE(LeeEscrito(citas->GetObjeto(moCampo, Id(caso.campo)), caso.escrito, valor), caso.leido.isValid());
        if (caso.leido.isValid())
            QCOMPARE(valor.GetTiempo(), caso.leido);
    }
}

QTEST_MAIN(tst_lo_escrito)
#include "tst_lo_escrito.moc"
