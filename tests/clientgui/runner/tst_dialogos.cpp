/*
 * Drives the locator and basket dialogs of a client against a sample server, while a second
 * session checks what was stored and holds locks that get in the way. Most of these dialogs are
 * modal, so a test queues its user's actions on a zero timer and then launches; the actions run
 * inside the dialog's own event loop, and the launch returns once they have closed it.
 * initTestCase builds the server, the client and the second session for all tests. Names that were
 * written, basket contents and objects added to the box stay for the tests that follow.
 */
#include "basegui/drawing/ZCEstilo.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/runner/AreaFormulario.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/runner/dialogs/ZCCestaDlg.h"
#include "clientgui/runner/dialogs/ZCCestaDock.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/Informe.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QAbstractButton>
#include <QApplication>
#include <QComboBox>
#include <QDialog>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QTableView>
#include <QTemporaryDir>
#include <QTimer>
#include <QtTest>

/// Dialogs in which records are found and gathered: a locator, used by keyboard alone, and a basket.
class tst_dialogos : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void porNombre();
    void porUnaParteDelNombre();
    void porTelefono();
    void porFormulario();
    void cierra();
    void loEscritoEnSuListaSeGuarda();
    void cesta();
    void panelDeUnaCesta();
    void laCeldaSeVaMientrasSeGuarda();

private:
    /// Launches the locator, does this while it is open, and answers the name of the customer that it hands over.
    QString Localiza(const std::function<void(QDialog&)>& usuario);

    // Members die in reverse order: the second session and the client go before the server that
    // both of them came from.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<Sesion> m_otro;
};

void tst_dialogos::initTestCase()
{
    // Style and locale are set before the first widget is built. The application takes ownership
    // of the style.
    qApp->setStyle(new ZCEstilo);
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    // An Aviso that left this slot would end the whole run; caught here, its text becomes the
    // reason of the failure.
    try {
        m_ribera = std::make_unique<ClienteRibera>();
        m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
}

/// Into the folder that FOTOS names, once the dialog has settled.
static void Foto(QWidget& dialogo, const char* nombre)
{
    // Without FOTOS the function returns before the wait, so an ordinary run does not pay 300 ms
    // for each picture.
    if (qEnvironmentVariableIsEmpty("FOTOS"))
        return;
    QTest::qWait(300);
    dialogo.grab().save(qEnvironmentVariable("FOTOS") + '/' + nombre + ".png");
}

// The name comes back empty when the dialog is cancelled or hands nothing over, which is what
// cierra compares with. The queued lambda holds references to locals of this call; that works
// because EjecutarObjeto does not return before the dialog is closed.
QString tst_dialogos::Localiza(const std::function<void(QDialog&)>& usuario)
{
    const ZCMapObjeto* localizador = Busca(GetEstibador()->GetCaja("ribera.zca"), moLocalizador, "CLIENTES");
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), localizador);
    QTimer::singleShot(0, this, [&] {
        // Guarded, because usuario may close the dialog and the pointer is looked at again
        // afterwards.
        const QPointer<QDialog> dialogo(qobject_cast<QDialog*>(QApplication::activeModalWidget()));
        if (dialogo)
            usuario(*dialogo);
        // A check that fails inside usuario only leaves that lambda and the dialog stays open.
        // Unless it is rejected here, EjecutarObjeto would wait for ever.
        if (dialogo && QTest::currentTestFailed())
            dialogo->reject();
    });
    bool ok = false;
    const std::unique_ptr<ZCProcesador> hallado(EjecutarObjeto(localizador, &procesador, ok, nullptr));
    if (!ok || !hallado)
        return {};
    ZCDato nombre;
    hallado->GetFicha()->GetCampo(QString("NAME"), nombre);
    return nombre.GetTexto();
}

void tst_dialogos::porNombre()
{
    const QList<Ficha> clientes = m_otro->Lee("CLIENTES", "NAME");
    // One from the middle, so that others lie before and after it. The second half of the test
    // takes the next one, which needs at least three customers: of 9, index 4 is sought here and
    // index 5 there.
    const QString buscado = clientes.at(clientes.size() / 2).Texto("NAME");
    const QString hallado = Localiza([&](QDialog& dialogo) {
        dialogo.findChild<QComboBox*>()->setCurrentIndex(1);
        auto* texto = dialogo.findChild<QLineEdit*>();
        // Called for its effect: requests made while the dialog opened are taken away, so that the
        // count below begins with the typing.
        m_ribera->Peticiones();
        // The last letter is left out: for a name of ten letters nine are typed, and the beginning
        // has to be enough to find it.
        QTest::keyClicks(texto, buscado.left(buscado.size() - 1));
        // The pause costs one question; rows that are shown are read besides.
        int busquedas = 0;
        // Each call adds the searches that came since the one before. QTRY_VERIFY may ask many
        // times, so the sum has to be kept outside the lambda.
        const auto busca = [&] {
            return busquedas += m_ribera->Peticiones().filter(QRegularExpression("^R(12|13|16)")).size();
        };
        QTRY_VERIFY(busca());
        QTest::qWait(700); // a second one would come after another pause
        QCOMPARE(busca(), 1);
        Foto(dialogo, "localizador");
        const QPalette colores = dialogo.findChild<QTableView*>()->palette();
        QCOMPARE(colores.color(QPalette::Inactive, QPalette::Highlight),
                 colores.color(QPalette::Active, QPalette::Highlight)); // also behind another window
        QTest::keyClick(texto, Qt::Key_Return);
    });
    QCOMPARE(hallado, buscado);

    const QString siguiente = Localiza([&](QDialog& dialogo) {
        dialogo.findChild<QComboBox*>()->setCurrentIndex(1);
        auto* texto = dialogo.findChild<QLineEdit*>();
        QTest::keyClicks(texto, buscado);
        const auto* tabla = dialogo.findChild<QTableView*>();
        // The texts of all columns of the current row, so the check does not depend on the column
        // in which the name is shown.
        const auto fila = [tabla] {
            QStringList textos;
            for (int i = 0; i < tabla->model()->columnCount(); ++i)
                textos << tabla->model()->index(tabla->currentIndex().row(), i).data().toString();
            return textos;
        };
        // Down moves on from the row that the search has made current. Pressed before the search
        // is done, it would start from another row and the name handed over would be the wrong
        // one.
        QTRY_VERIFY(fila().contains(buscado));
        QTest::keyClick(texto, Qt::Key_Down);
        QTest::keyClick(texto, Qt::Key_Return);
    });
    QCOMPARE(siguiente, clientes.at(clientes.size() / 2 + 1).Texto("NAME"));
}

void tst_dialogos::porUnaParteDelNombre()
{
    // The fragment comes from inside the name, in lower case where the name has a capital, and
    // ends just before the accented letter. No entry of the box is chosen, so this is the search
    // with which the dialog opens.
    QCOMPARE(Localiza([](QDialog& dialogo) {
                 QTest::keyClicks(dialogo.findChild<QLineEdit*>(), "estaci");
                 QTest::keyClick(dialogo.findChild<QLineEdit*>(), Qt::Key_Return);
             }),
             QString("Bar La Estación"));
}

void tst_dialogos::porTelefono()
{
    const QList<Ficha> clientes = m_otro->Lee("CLIENTES", "ID");
    // Not every customer need have a mobile number, so the first by ID that has one is taken. The
    // check that follows keeps the end iterator from being dereferenced.
    const auto conMovil = std::find_if(clientes.cbegin(), clientes.cend(),
                                       [](const Ficha& ficha) { return !ficha.Texto("MOVIL").isEmpty(); });
    QVERIFY(conMovil != clientes.cend());
    const QString hallado = Localiza([&](QDialog& dialogo) {
        dialogo.findChild<QComboBox*>()->setCurrentIndex(2);
        auto* texto = dialogo.findChild<QLineEdit*>();
        QTest::keyClicks(texto, conMovil->Texto("MOVIL"));
        QTest::keyClick(texto, Qt::Key_Return); // without waiting for the search
    });
    QCOMPARE(hallado, conMovil->Texto("NAME"));
}

/// An index with a form of its own: the keyboard begins there, and Return takes what was typed a moment ago.
void tst_dialogos::porFormulario()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* formulario = Nuevo(caja, moFormulario, "POR_NOMBRE", "Por nombre", Busca(caja, moTabla, "CLIENTES"));
    SetAnchoFormulario(formulario, 300);
    SetAltoFormulario(formulario, 40);
    ZCMapObjeto* nombre = formulario->NewObjeto(moControl);
    SetTipoControl(nombre, ctEdicionAlfabetica);
    SetContenidoControl(nombre, Formula("#NAME"));
    SetRectControl(nombre, {4, 4, 280, 28});
    ZCMapObjeto* indice = caja->GetObjeto(moLocalizador, Id("CLIENTES"))->GetObjeto(moIndiceLocalizador, Id("NAME"));
    // The index refers to its form by full identifier, so the form has to exist in the box before
    // this line.
    SetFormularioIndiceLocalizador(indice, formulario->GetFullID());
    const QList<Ficha> clientes = m_otro->Lee("CLIENTES", "NAME");
    const QString buscado = clientes.at(clientes.size() / 2).Texto("NAME");
    QCOMPARE(Localiza([&](QDialog& dialogo) {
                 dialogo.activateWindow();
                 QVERIFY(QTest::qWaitForWindowActive(&dialogo));
                 dialogo.findChild<QComboBox*>()->setCurrentIndex(1);
                 // Taken from the focus and not looked up by type, as this is what proves that the
                 // keyboard begins there. The parent has to be a VistaDeFicha, or the ordinary
                 // search line would pass as well.
                 auto* campo = qobject_cast<QLineEdit*>(dialogo.focusWidget());
                 QVERIFY(campo && dynamic_cast<VistaDeFicha*>(campo->parentWidget()));
                 QTest::keyClicks(campo, buscado);
                 // Sent to the window and not to the field, so that it takes the way of a real key
                 // and reaches whatever has the focus.
                 QTest::keyClick(dialogo.windowHandle(), Qt::Key_Return);
             }),
             buscado);
    // The other tests type into the ordinary search line, so the index gives up its form again.
    // The form itself stays in the box.
    SetFormularioIndiceLocalizador(indice, {});
}

void tst_dialogos::cierra()
{
    QCOMPARE(Localiza([](QDialog& dialogo) { QTest::keyClick(&dialogo, Qt::Key_Escape); }), QString());
}

void tst_dialogos::loEscritoEnSuListaSeGuarda()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* rejilla = caja->GetObjeto(moRejilla, Id("CLIENTES"));
    SetEditableRejilla(rejilla, true);
    // The grid and the column each have a switch of their own for writing. Sub-object 1 is the
    // column that editItem(0, 1) opens below.
    SetEditableCuerpoColumna(GetSubObjeto(rejilla, moColumna, 1), true);
    Localiza([](QDialog& dialogo) {
        dialogo.findChild<QComboBox*>()->setCurrentIndex(1);
        QTest::keyClicks(dialogo.findChild<QLineEdit*>(), "a");
        auto* lista = dialogo.findChild<ZCPVControlRejilla*>();
        // The rows come after the pause in the typing; before that there is no row 0 to write in.
        QTRY_VERIFY(lista->listSize());
        lista->editItem(0, 1);
        auto* editor = lista->findChild<QLineEdit*>();
        QVERIFY(editor);
        editor->selectAll();
        // Beginning with Zz, the new name sorts behind the others, so the check at the end finds
        // it as the last by NAME whichever customer stood in row 0.
        QTest::keyClicks(editor, "Zzescrito al buscar");
        // No Return is pressed and the editor is still open: closing the dialog has to be enough
        // to store the cell.
        dialogo.close();
    });
    SetEditableRejilla(rejilla, false);
    QCOMPARE(m_otro->Lee("CLIENTES", "NAME").last().Texto("NAME"), QString("Zzescrito al buscar"));
}

void tst_dialogos::cesta()
{
    QList<const ZCMapObjeto*> cestas;
    GetEstibador()->GetCaja("ribera.zca")->GetObjetos(moCesta, cestas);
    QVERIFY(!cestas.isEmpty());
    // Later launches name the basket POR_PEDIR while the checks ask for the one found here, so
    // this first basket has to be the same one.
    const ZCMapObjeto* cesta = cestas.constFirst();
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), cesta);
    const ZCIdentificadorRef id = cesta->GetFullID();
    ZCTabladir lista;
    lista.SetDirs({1, 2, 3, 4});
    procesador.SetTabladirCestaGlobal(id, lista);
    // Opens the basket, lets usuario act in it, and answers the numbers of the records handed
    // over, or an empty list if there are none. As in Localiza, the references in the timer hold
    // because the launch blocks.
    const auto abre = [&](const std::function<void(ZCCestaDlg&)>& usuario) {
        QTimer::singleShot(0, this, [&] { usuario(*qobject_cast<ZCCestaDlg*>(QApplication::activeModalWidget())); });
        bool ok = false;
        const std::unique_ptr<ZCProcesador> elegidos(EjecutarObjeto(cesta, &procesador, ok, nullptr));
        return elegidos ? static_cast<ZCProcesadorLista&>(*elegidos).GetTabladir().GetDirs() : QVector<quint32>();
    };
    // The old selection is cleared first, so that exactly these records are chosen.
    const auto selecciona = [](ZCCestaDlg& dialogo, std::initializer_list<zdir> fichas) {
        auto* vista = dynamic_cast<VistaDeLista*>(dialogo.findChild<ZCPVControl*>());
        vista->ClearMultiSeleccion();
        for (const zdir n : fichas)
            vista->AddToMultiSeleccion(n);
    };
    QCOMPARE(abre([&](ZCCestaDlg& dialogo) {
                 selecciona(dialogo, {2, 3});
                 Foto(dialogo, "cesta");
                 dialogo.onCopiar();
             }),
             QVector<quint32>({2, 3}));
    // Copying hands over 2 and 3 but takes nothing out: the basket still holds 1, 2, 3 and 4.
    QCOMPARE(procesador.CrearCopiaCestaGlobal(id)->GetDirs(), lista.GetDirs());

    // What others add while it is open stays.
    QCOMPARE(abre([&](ZCCestaDlg& dialogo) {
                 procesador.AddDirCestaGlobal(id, 7);
                 selecciona(dialogo, {1, 4});
                 dialogo.accept();
             }),
             QVector<quint32>({1, 4}));
    // From 1, 2, 3, 4 and the 7 that came meanwhile, the accepted 1 and 4 are gone. Accepting
    // takes the chosen records out of the basket as it stands now; writing back what the dialog
    // knew when it opened would lose the 7.
    QCOMPARE(procesador.CrearCopiaCestaGlobal(id)->GetDirs(), QVector<quint32>({2, 3, 7}));

    // A double click takes a record out for whoever goes on with it, and not for him who only looks at it.
    const auto pulsaDosVeces = [&](ZCCestaDlg& dialogo) {
        selecciona(dialogo, {7});
        // The signal carries an empty argument, so the record meant is the one selected just
        // above.
        emit dialogo.findChild<ZCPVControl*>()->activated({});
    };
    // For launches whose result is not a list to compare: the double click is queued first, then
    // lanza blocks until it has closed the basket.
    const auto mira = [&](const std::function<void()>& lanza) {
        QTimer::singleShot(0, this,
                           [&] { pulsaDosVeces(*qobject_cast<ZCCestaDlg*>(QApplication::activeModalWidget())); });
        lanza();
    };
    mira([&] {
        bool ok = false;
        // With false as its last argument the launch is accepted like any other, yet the 7 stays
        // in the basket.
        const std::unique_ptr<ZCProcesador> elegidos(EjecutarObjetoCesta({cesta}, ok, nullptr, false));
        QVERIFY(ok);
    });
    mira([&] {
        // The sequence consists of the basket alone. Nothing behind it works on the record, so
        // this counts as looking too.
        ZCMetralletaLanzaDialogos metralleta(nullptr, m_cliente->GetRaiz());
        metralleta.DispararObjetos({ZCIdentificadorTotal(moCesta, id)}, nullptr);
    });
    QCOMPARE(procesador.CrearCopiaCestaGlobal(id)->GetDirs(), QVector<quint32>({2, 3, 7}));
    // Here the caller receives the list, so the same double click does take the 7 out.
    QCOMPARE(abre(pulsaDosVeces), QVector<quint32>({7}));
    QCOMPARE(procesador.CrearCopiaCestaGlobal(id)->GetDirs(), QVector<quint32>({2, 3}));
    procesador.AddDirCestaGlobal(id, 7);

    // Unless the process that should have worked it off has been refused.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* pide = Nuevo(caja, moProceso, "PIDE", "Pedir", Busca(caja, moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(pide, odLista);
    // Raising MINIMO by one leaves a trace in the record by which a run can be recognised. The
    // list is walked for writing, so a record that another session has locked gets the process
    // refused.
    PonPasos(pide, {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"MINIMO", "#MINIMO+1"}, {}}}}});
    QTimer lee;
    // The refused process reports in a modal message box, which nobody would close. This timer
    // looks every 20 ms and accepts it.
    connect(&lee, &QTimer::timeout, this, [] {
        if (auto* mensaje = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
            mensaje->accept();
    });
    lee.start(20);
    // First the other session holds article 7, the process is refused and the 7 stays in the
    // basket. Then the article is free, the process runs and the 7 is gone.
    for (const bool ocupada : {true, false}) {
        for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
            if (ocupada && articulo.GetRegistro().GetDir() == 7)
                m_otro->Bloquea(articulo);
        mira([&] {
            ZCMetralletaLanzaDialogos metralleta(nullptr, m_cliente->GetRaiz());
            metralleta.DispararObjetos({Total(caja, moCesta, "POR_PEDIR"), Total(caja, moProceso, "PIDE")}, nullptr);
        });
        // Ends what the other session had begun and with it the lock, so that the second round
        // finds the article free.
        if (ocupada)
            m_otro->Confirma();
        QCOMPARE(procesador.CrearCopiaCestaGlobal(id)->GetDirs(),
                 ocupada ? QVector<quint32>({2, 3, 7}) : QVector<quint32>({2, 3}));
    }
    // What stands behind a report comes once that is written, and not when somebody cancels it.
    ZCMapObjeto* etiquetas = Nuevo(caja, moInforme, "ETIQUETAS_EN_PDF", "Etiquetas", Busca(caja, moTabla, "ARTICULOS"));
    // Written to a file, the report asks for a name first, and that question is where a user can
    // cancel.
    SetSalidaInforme(etiquetas, salFichero);
    QTemporaryDir carpeta;
    // Reads the stored MINIMO of article 7 afresh at each call, and so tells whether the process
    // behind the report has run.
    const auto minimo = [&] {
        ZCProcesadorListaClient lista(m_cliente->NuevaFicha("ARTICULOS").release());
        ZCDato valor;
        if (lista.LeerFicha(7))
            lista.GetFicha()->GetCampo(QString("MINIMO"), valor);
        return valor.GetValor();
    };
    // Taken only now, because the second round above has already raised it once.
    const ZCDecimal antes = minimo();
    for (const bool cancela : {true, false}) {
        procesador.AddDirCestaGlobal(id, 7);
        // Shares the timer that accepts message boxes. It refers to this round's cancela, so it
        // has to be disconnected before the round ends.
        const auto contesta = connect(&lee, &QTimer::timeout, this, [&] {
            auto* fichero = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
            if (!fichero)
                return;
            // This reaches into the widgets of Qt's own file dialog; a native one would have no
            // such line to fill.
            fichero->findChild<QLineEdit*>()->setText(carpeta.filePath("etiquetas.pdf"));
            // Called by name, because accept is protected in QFileDialog.
            QMetaObject::invokeMethod(fichero, cancela ? "reject" : "accept");
        });
        mira([&] {
            ZCMetralletaLanzaDialogos metralleta(nullptr, m_cliente->GetRaiz());
            metralleta.DispararObjetos(
                {Total(caja, moCesta, "POR_PEDIR"), Total(etiquetas), Total(caja, moProceso, "PIDE")}, nullptr);
        });
        disconnect(contesta);
        QCOMPARE(procesador.CrearCopiaCestaGlobal(id)->GetDirs(),
                 cancela ? QVector<quint32>({2, 3, 7}) : QVector<quint32>({2, 3}));
        // Cancelled, the process behind the report has not run and MINIMO is unchanged; written,
        // it has run exactly once.
        QCOMPARE(minimo(), cancela ? antes : antes + ZCDecimal(1));
    }
    // From here on a question needs the answer No, so the timer that accepts every message box
    // must not go on.
    lee.stop();
    procesador.AddDirCestaGlobal(id, 7);

    // A cell that is being written is stored first, or the dialog stays.
    ZCMapObjeto* rejilla = caja->GetObjeto(moRejilla, Id("POR_PEDIR"));
    SetEditableRejilla(rejilla, true);
    SetEditableCuerpoColumna(GetSubObjeto(rejilla, moColumna, 0), true);
    const auto nombre = [this](zdir n) {
        for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
            if (articulo.GetRegistro().GetDir() == n)
                return articulo.Texto("NAME");
        return QString();
    };
    // Row 0 of a basket with 2, 3 and 7 is article 2, whose name is read back at the end. The text
    // is left in the open editor, without Return.
    const auto escribe = [&](ZCCestaDlg& dialogo, const QString& texto) {
        dialogo.findChild<ZCPVControlRejilla*>()->editItem(0, 0);
        auto* editor = dialogo.findChild<QLineEdit*>();
        QVERIFY(editor);
        editor->selectAll();
        QTest::keyClicks(editor, texto);
    };
    bool sigue = false;
    QTimer conserva;
    // A text that cannot be stored brings up a question. No is pressed for it, so accept comes
    // back with the dialog still open.
    connect(&conserva, &QTimer::timeout, this, [] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
            pregunta->button(QMessageBox::No)->click();
    });
    conserva.start(5);
    abre([&](ZCCestaDlg& dialogo) {
        escribe(dialogo, QString(60, 'x')); // which has no room in the field
        dialogo.accept();
        // Only noted here and checked after the launch: a check that failed at this point would
        // leave the lambda with the dialog open.
        sigue = dialogo.isVisible();
        // Lets pending events run after the refused accept, before another editor is opened.
        QCoreApplication::processEvents();
        escribe(dialogo, "Escrito en la cesta");
        dialogo.reject();
        // Hiding a QDialog ends its modal loop, so abre returns even if the dialog had refused to
        // be rejected.
        dialogo.hide(); // in any case
    });
    QVERIFY(sigue);
    QCOMPARE(nombre(2), QString("Escrito en la cesta"));
    // Cancelling stored the cell but took no record out.
    QCOMPARE(procesador.CrearCopiaCestaGlobal(id)->GetDirs(), QVector<quint32>({2, 3, 7}));
}

void tst_dialogos::panelDeUnaCesta()
{
    QList<const ZCMapObjeto*> cestas;
    GetEstibador()->GetCaja("ribera.zca")->GetObjetos(moCesta, cestas);
    const ZCMapObjeto* cesta = cestas.constFirst();
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), cesta);
    ZCTabladir lista;
    lista.SetDirs({2, 3, 5});
    procesador.SetTabladirCestaGlobal(cesta->GetFullID(), lista);
    ZCIdentificadorPrimario id;
    ZCCestaDock panel;
    // Unlike the dialog, the panel is not modal: the test goes on while it is shown, and can
    // change the basket from outside.
    QVERIFY(panel.Init(cesta, m_cliente->GetRaiz()->GetSucursalCesta(cesta->GetFullID(), id)));
    panel.resize(480, 260);
    panel.show();
    QVERIFY(QTest::qWaitForWindowExposed(&panel));
    auto* vista = dynamic_cast<VistaDeLista*>(panel.findChild<ZCPVControl*>());
    vista->ClearMultiSeleccion();
    vista->AddToMultiSeleccion(3);
    const std::unique_ptr<ZCProcesadorListaClient> elegidos(panel.CrearProcesadorListaSelect());
    QVERIFY(elegidos);
    QCOMPARE(elegidos->GetTabladir().GetDirs(), QVector<quint32>({3}));
    // What others put into it is seen here.
    procesador.AddDirCestaGlobal(cesta->GetFullID(), 7);
    const auto* propio = static_cast<ZCProcesadorLista*>(panel.findChild<ZCPVControl*>()->GetProcesadorInterno());
    // The three records and the new 7 make four. The panel learns of it through events, hence the
    // repeated check.
    QTRY_COMPARE(propio->GetTabladir().count(), 4u);
    // What a filter hides stays in the basket; what is taken out leaves it.
    const auto enCesta = [&] { return procesador.CrearCopiaCestaGlobal(cesta->GetFullID())->GetDirs(); };
    auto* rejilla = panel.findChild<ZCPVControlRejilla*>();
    // onFiltrar opens the formula editor and waits for it, so the answer has to be queued
    // beforehand.
    QTimer::singleShot(0, this, [this] {
        auto* dialogo = qobject_cast<ZCEditorFormulasDlg*>(QApplication::activeModalWidget());
        // The filter compares the ID field and not the record number, so the ID of record 3 is
        // looked up first.
        for (Ficha& articulo : m_otro->Lee("ARTICULOS", "ID"))
            if (articulo.GetRegistro().GetDir() == 3)
                dialogo->SetFormula(ZCFormula(QString("#ID=\"%1\"").arg(articulo.Texto("ID"))));
        dialogo->accept();
    });
    rejilla->onFiltrar();
    QCOMPARE(propio->GetTabladir().GetDirs(), QVector<quint32>({3}));
    QCOMPARE(enCesta(), QVector<quint32>({2, 3, 5, 7}));
    rejilla->SelectDir(3);
    rejilla->onQuitar();
    // Only the 3 has left. Had the filtered list, empty by now, been written back, 2, 5 and 7
    // would be gone too.
    QCOMPARE(enCesta(), QVector<quint32>({2, 5, 7}));
    Foto(panel, "panel_cesta");
}

/// Who goes to a button stores the row that he was writing. While that waits for the server, its cell may go.
void tst_dialogos::laCeldaSeVaMientrasSeGuarda()
{
    auto* formulario = new QWidget;
    // The cell lives in memory of this function and not on the heap, so the place can still be
    // written to after the cell is destroyed. It is declared before the area, which therefore dies
    // first.
    alignas(QLineEdit) char lugar[sizeof(QLineEdit)];
    auto* celda = new (lugar) QLineEdit(formulario);
    auto* siguiente = new QLineEdit(formulario);
    connect(qApp, &QApplication::focusChanged, formulario, [&](const QWidget* antes) {
        if (antes != celda)
            return;
        // The destructor also takes the cell out of its parent, so formulario will not try to
        // delete what was never allocated. The bytes are then overwritten, so that a late use of
        // the cell meets rubbish and not remains that still look valid.
        celda->~QLineEdit();
        std::fill(std::begin(lugar), std::end(lugar), '\xff');
    });
    AreaFormulario area(formulario);
    area.show();
    QVERIFY(QTest::qWaitForWindowActive(&area));
    celda->setFocus();
    // The cell is destroyed in the middle of this call, when focusChanged is emitted; the focus
    // has to arrive at the next field all the same.
    siguiente->setFocus();
    QVERIFY(siguiente->hasFocus());
}

QTEST_MAIN(tst_dialogos)
#include "tst_dialogos.moc"
