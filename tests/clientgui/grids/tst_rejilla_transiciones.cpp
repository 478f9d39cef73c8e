#include "clientgui/grids/ZCRejillaModel.h"
#include "tests/clientgui/grids/BancoRejillas.h"

#include <QDialog>
#include <QLineEdit>

/// What becomes of a row under edit, whatever somebody does and whatever meets it: nothing typed is lost but by Escape,
/// each reason is told once, and no value gets into another record.
class tst_rejilla_transiciones : public QObject, private BancoRejillas
{
    Q_OBJECT
public:
    enum EEstado { Quieta, Editando, Nueva };
    enum EGesto { AbreEditor, OtraCelda, OtraFila, Alta, Enter, TabFinal, Escape, Fuera, CeldaFija, OtraLista, Cierra };
    enum EPasa {
        Nada,
        NoExiste,
        Ocupada,
        Regla,
        Rechaza1,
        Rechaza19,
        Rechaza34,
        Rechaza35,
        RechazaFocoDeEditor,
        OtraListaAlAceptar,
        DialogoAlAceptar,
        VistaCerradaAlAceptar,
        Muerto
    };
    Q_ENUM(EEstado)

private slots:
    void initTestCase();
    void cleanupTestCase();
    void init();
    void cleanup();
    void nadaSePierde_data();
    void nadaSePierde();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    enum { Linea, Articulo, Concepto, Cantidad, Precio, Descuento, Iva, Importe };

    QWidget* Editor() const
    {
        QWidget* editor = m_tabla->indexWidget(m_tabla->currentIndex());
        return editor && editor->isVisible() ? editor : nullptr;
    }
    QWidget* Donde() const { return Editor() ? Editor() : m_tabla; }
    void AbreEn(int fila, int columna)
    {
        m_tabla->setCurrentIndex(m_tabla->model()->index(fila, columna));
        QTest::keyClick(m_tabla, Qt::Key_F2);
    }
    void Pulsa(int fila, int columna)
    {
        QTest::mouseClick(m_tabla->viewport(), Qt::LeftButton, {},
                          m_tabla->visualRect(m_tabla->model()->index(fila, columna)).center());
    }
    void Prepara(EEstado);
    void Provoca(EPasa);
    void Haz(EGesto);
    EEstado Estado() const
    {
        if (!m_rejilla || !m_rejilla->EstaEditando())
            return Quieta;
        return m_tabla->model()->rowCount() > int(m_rejilla->GetNumeroFichas()) ? Nueva : Editando;
    }
    QList<Ficha> Lineas() const { return m_otro->Lee("LINEAS", "ID", m_factura); }

    QString m_factura;
    QLineEdit* m_fuera = nullptr;
    bool m_muerto = false;
};

void tst_rejilla_transiciones::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_rejilla_transiciones::cleanupTestCase()
{
    if (m_muerto)
        m_ribera->Reinicia();
    Termina();
}

void tst_rejilla_transiciones::init()
{
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    m_otro->Agrega(factura);
    m_factura = factura.Texto("ID");
    ZCTabladir lineas;
    for (const char* articulo : {"GRA001", "TES004"}) {
        Ficha linea = m_otro->Nueva("LINEAS");
        linea.Pon("FACTURA", m_factura).Pon("ARTICULO", articulo).Pon("CONCEPTO", "Como siempre");
        linea.Pon("CANTIDAD", 2).Pon("PRECIO", ZCDecimal("10.5"));
        m_otro->Agrega(linea);
        lineas.Add(linea.GetRegistro().GetDir());
    }
    m_otro->Confirma();
    Abre("LINEAS", "LINEAS", lineas);
    m_fuera = new QLineEdit(m_ventana.get());
    m_ventana->layout()->addWidget(m_fuera);
    QTRY_VERIFY(EstaCompleta());
    m_mensajes.clear();
}

void tst_rejilla_transiciones::cleanup()
{
    if (m_rejilla)
        m_rejilla->disconnect(this);
    if (m_rejilla && m_rejilla->EstaEditando())
        m_rejilla->CancelaEdicion();
    if (!m_muerto)
        m_otro->Confirma();
}

void tst_rejilla_transiciones::Prepara(EEstado estado)
{
    if (estado == Editando) {
        AbreEn(0, Cantidad);
        QVERIFY(Editor());
        QTest::keyClick(Editor(), Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(Editor(), "9");
    } else if (estado == Nueva) {
        m_rejilla->OnEnLineaAlta();
        QTRY_VERIFY(Editor());
    }
}

void tst_rejilla_transiciones::Provoca(EPasa pasa)
{
    const auto alSenal = [this](EMISignalEventoConnect senal, const std::function<void(bool*)>& haz) {
        connect(m_rejilla, QOverload<EMISignalEventoConnect, QWidget*, bool*>::of(&ZCPVControl::signalPVC), this,
                [senal, haz](EMISignalEventoConnect esta, QWidget*, bool* acepta) {
                    if (esta == senal)
                        haz(acepta);
                });
    };
    const auto rechaza = [](bool* acepta) { *acepta = false; };
    switch (pasa) {
    case Nada: return;
    case Ocupada: {
        Ficha linea = Lineas().at(0);
        m_otro->Bloquea(linea);
        return;
    }
    case Regla: {
        // Lines of an issued invoice cannot be changed.
        Ficha factura = m_otro->LeeUna("FACTURAS", "ID", m_factura);
        m_otro->Bloquea(factura);
        factura.Pon("ESTADO", "E").Pon("NUMERO", "T-" + m_factura);
        m_otro->Modifica(factura);
        m_otro->Confirma();
        return;
    }
    case NoExiste: {
        ZCTabladir lista = m_rejilla->GetLista()->GetTabladir();
        lista.Add(999999);
        m_rejilla->SetTabladir(lista);
        return;
    }
    case Rechaza1:
        connect(m_rejilla, QOverload<EMISignalEventoConnect, QWidget*, QEvent*, bool*>::of(&ZCPVControl::signalPVC),
                this, [](EMISignalEventoConnect senal, QWidget*, QEvent*, bool* acepta) {
                    *acepta = *acepta && senal != sgPierdeFoco;
                });
        return;
    case Rechaza19: alSenal(sgEdicionIniciada, rechaza); return;
    case Rechaza34: alSenal(sgPreEdicionAceptada, rechaza); return;
    case Rechaza35: alSenal(sgPreEdicionCancelada, rechaza); return;
    case RechazaFocoDeEditor:
        connect(m_rejilla,
                QOverload<EMISignalEventoConnect, QWidget*, const ZCIdentificadorPrimario&, QEvent*, bool*>::of(
                    &ZCPVControl::signalPVC),
                this,
                [](EMISignalEventoConnect senal, QWidget*, const ZCIdentificadorPrimario&, QEvent*, bool* acepta) {
                    *acepta = *acepta && senal != sgPierdeFoco;
                });
        return;
    case OtraListaAlAceptar:
        alSenal(sgPreEdicionAceptada, [this](bool*) { m_rejilla->SetTabladir(ZCTabladir()); });
        return;
    case DialogoAlAceptar:
        alSenal(sgPreEdicionAceptada, [this](bool*) {
            QDialog dialogo(m_rejilla);
            QTimer::singleShot(20, &dialogo, &QDialog::accept);
            dialogo.exec();
        });
        return;
    case VistaCerradaAlAceptar: alSenal(sgPreEdicionAceptada, [this](bool*) { m_rejilla->deleteLater(); }); return;
    case Muerto:
        m_ribera->Mata();
        m_muerto = true;
        return;
    }
}

void tst_rejilla_transiciones::Haz(EGesto gesto)
{
    switch (gesto) {
    case AbreEditor: AbreEn(m_tabla->model()->rowCount() > 2 ? 2 : 0, Cantidad); break;
    case OtraCelda: Pulsa(0, Precio); break;
    case OtraFila: QTest::keyClick(Donde(), Qt::Key_Down); break;
    case Alta: m_rejilla->OnEnLineaAlta(); break;
    case Enter: QTest::keyClick(Donde(), Qt::Key_Return); break;
    case TabFinal:
        for (int i = 0; i < 12 && Editor(); ++i) {
            QTest::keyClick(Editor(), Qt::Key_Tab);
            QCoreApplication::processEvents();
        }
        break;
    case Escape: QTest::keyClick(Donde(), Qt::Key_Escape); break;
    case Fuera: m_fuera->setFocus(Qt::MouseFocusReason); break;
    case CeldaFija: Pulsa(1, Importe); break;
    case OtraLista: m_rejilla->invert(); break;
    case Cierra: m_rejilla->PuedeCerrarse(); break;
    }
    QCoreApplication::processEvents();
    QTest::qWait(20);
}

void tst_rejilla_transiciones::nadaSePierde_data()
{
    QTest::addColumn<int>("de");
    QTest::addColumn<int>("gesto");
    QTest::addColumn<int>("pasa");
    QTest::addColumn<int>("a");
    QTest::addColumn<int>("mensajes");
    QTest::addColumn<int>("guardada"); // the quantity that others see
    const auto fila = [](const char* nombre, EEstado de, EGesto gesto, EPasa pasa, EEstado a, int mensajes = 0,
                         int guardada = 2) {
        QTest::newRow(nombre) << int(de) << int(gesto) << int(pasa) << int(a) << mensajes << guardada;
    };
    fila("1 open", Quieta, AbreEditor, Nada, Editando);
    fila("2 open what is gone", Quieta, AbreEditor, NoExiste, Quieta, 1);
    fila("3 another cell of the row", Editando, OtraCelda, Nada, Editando);
    fila("4 another row", Editando, OtraFila, Nada, Editando, 0, 9);
    fila("5 another row, refused by a handler", Editando, OtraFila, Rechaza34, Editando);
    fila("6 another row, somebody holds this one", Editando, OtraFila, Ocupada, Editando, 1);
    fila("7 add", Quieta, Alta, Nada, Nueva);
    fila("8 add while editing", Editando, Alta, Nada, Nueva, 0, 9);
    fila("9 add, refused by a handler", Editando, Alta, Rechaza34, Editando);
    fila("9 add, refused by a rule", Editando, Alta, Regla, Editando, 1);
    fila("10 add while adding", Nueva, Alta, Nada, Nueva);
    fila("11 enter", Editando, Enter, Nada, Quieta, 0, 9);
    fila("11 focus leaves", Editando, Fuera, Nada, Quieta, 0, 9);
    fila("11 focus leaves, and is called back", Editando, Fuera, Rechaza1, Quieta, 0, 9);
    fila("11 a cell that is fixed", Editando, CeldaFija, Nada, Quieta, 0, 9);
    fila("12 enter, refused by a handler", Editando, Enter, Rechaza34, Editando);
    fila("12 focus leaves, refused by a handler", Editando, Fuera, Rechaza34, Editando);
    fila("13 enter, refused by a rule", Editando, Enter, Regla, Editando, 1);
    fila("13 enter, somebody holds it", Editando, Enter, Ocupada, Editando, 1);
    fila("13 enter in an empty row", Nueva, Enter, Nada, Quieta);
    fila("14 tab through an empty row", Nueva, TabFinal, Nada, Quieta);
    fila("15 escape", Editando, Escape, Nada, Quieta);
    fila("15 escape in a new row", Nueva, Escape, Nada, Quieta);
    fila("16 escape, refused by a handler", Editando, Escape, Rechaza35, Editando);
    fila("17 open, refused by a handler", Quieta, AbreEditor, Rechaza19, Quieta);
    fila("18 add, refused by a handler", Quieta, Alta, Rechaza19, Quieta);
    fila("19 focus leaves, the editor keeps it", Editando, Fuera, RechazaFocoDeEditor, Quieta, 0, 9);
    fila("20 another list", Editando, OtraLista, Nada, Quieta, 0, 9);
    fila("20 the form closes", Editando, Cierra, Nada, Quieta, 0, 9);
    fila("20 the form closes, refused by a rule", Editando, Cierra, Regla, Editando, 1);
    fila("a handler opens a dialog", Editando, Enter, DialogoAlAceptar, Quieta, 0, 9);
    fila("a handler replaces the list", Editando, Enter, OtraListaAlAceptar, Quieta, 0, 9);
    fila("a handler closes the view", Editando, Enter, VistaCerradaAlAceptar, Quieta, 0, 9);
    fila("the server is gone", Editando, Enter, Muerto, Editando, 1);
}

void tst_rejilla_transiciones::nadaSePierde()
{
    QFETCH(int, de);
    QFETCH(int, gesto);
    QFETCH(int, pasa);
    QFETCH(int, a);
    QFETCH(int, mensajes);
    QFETCH(int, guardada);
    Prepara(EEstado(de));
    Provoca(EPasa(pasa));
    Haz(EGesto(gesto));
    QCOMPARE(Estado(), EEstado(a));
    QVERIFY2(m_mensajes.size() == mensajes, qPrintable(m_mensajes.join(" / ")));
    if (de == Editando && a == Editando && guardada == 2)
        QCOMPARE(Texto(0, Cantidad), QString("9"));
    if (pasa == Muerto)
        return;
    const QList<Ficha> lineas = Lineas();
    QCOMPARE(lineas.size(), 2);
    QCOMPARE(lineas.at(0).Numero("CANTIDAD"), ZCDecimal(guardada));
    QCOMPARE(lineas.at(1).Numero("CANTIDAD"), ZCDecimal(2));
}

QTEST_MAIN(tst_rejilla_transiciones)
#include "tst_rejilla_transiciones.moc"
