/*
 * Tests copying and pasting on small boxes that init builds anew for each test and cleanup closes.
 * Most tests go through m_papeles: CopiarFrom fills the clipboard, Pega pastes from it and leaves
 * the copies in m_pegados, where the checks find them. A paste that has to ask stops in a modal
 * dialog, so a test queues its answer with Responde first and pastes afterwards. To try damaged
 * data, nothingHappensByHalves hands bytes straight to ZCMimeDataMap.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"
#include "examples/ribera/Piezas.h"

#include <QApplication>
#include <QClipboard>
#include <QDialog>
#include <QRandomGenerator>
#include <QTimer>
#include <QTreeView>
#include <QtTest>

static QByteArray Bytes(const ZCMapCaja* caja)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    // The qualified call writes the box as a plain container of objects, and the folder tree
    // follows. Equal bytes before and after thus mean that neither objects nor folders changed.
    caja->ZCContenedorMapObjetos::SaveBinary(s);
    caja->GetProyecto().SaveBinary(s);
    return bytes;
}

/// Copying and pasting project objects and folders.
class TestPortapapeles : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup();

    void copiesNameEachOther();
    void partsNameEachOther();
    void theyComeAfterTheChosenOne();
    void foldersBringTheirObjects();
    void whatTheOtherBoxLacksIsAsked();
    void whatIsNearerIsAsked();
    void namesFollowTheChosenTable();
    void lookingChangesNoChoice();
    void nothingHappensByHalves();
    void withoutTheLock();
    void wholeObjectsOfAnyKind();

private:
    ZCMapObjeto* Crea(ZCContenedorMapObjetos*, EMITipoMapObjeto, const char* id, const char* nombre = "");
    bool Pega(ZCContenedorMapObjetos* donde, bool adaptar = false)
    {
        // One list serves several pastes of a test, so the copies of the last one must not remain
        // in it.
        m_pegados.clear();
        return m_papeles.PegarTo(donde, -1, &m_pegados, nullptr, nullptr, adaptar);
    }
    /// Runs on the question as soon as it stands there.
    void Responde(std::function<void(QDialog*, QTreeView*)>);
    QString Ids() const;

    ZCPortaPapelesMap m_papeles;
    ZCMapCaja* m_datos = nullptr;
    ZCMapCaja* m_otra = nullptr;
    ZCMapCaja* m_app = nullptr;
    ZCMapObjeto* m_clientes = nullptr;
    ZCMapObjeto* m_ficha = nullptr;
    QList<ZCMapObjeto*> m_pegados;
    QStringList m_mensajes;
};

ZCMapObjeto* TestPortapapeles::Crea(ZCContenedorMapObjetos* donde, EMITipoMapObjeto kind, const char* id,
                                    const char* nombre)
{
    ZCMapObjeto* objeto = donde->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), false);
    objeto->SetNombres(ZCStringsMapIdiomas(QString::fromUtf8(nombre)));
    return objeto;
}

/// A data box with CLIENTES, another one with PROVEEDORES, and a form of the first.
void TestPortapapeles::init()
{
    m_datos = GetEstibador()->NewCajaDatos();
    m_otra = GetEstibador()->NewCajaDatos();
    m_app = GetEstibador()->NewCajaAplicacion();
    m_app->AddCajaHeredada(m_datos);
    m_clientes = Crea(m_datos, moTabla, "CLIENTES", "Clientes");
    SetNombreSingularTabla(m_clientes, ZCStringsMapIdiomas(QStringLiteral("Cliente")));
    Crea(m_clientes, moCampo, "NIF");
    ZCMapObjeto* indice = Crea(m_clientes, moIndice, "POR_NIF");
    // The index names its field by identifier, which lets partsNameEachOther see whether a copied
    // index follows the copied field.
    SetCampoParte(indice->NewObjeto(moParteIndice), Id("NIF"));
    SetNombreSingularTabla(Crea(m_otra, moTabla, "PROVEEDORES", "Proveedores"),
                           ZCStringsMapIdiomas(QStringLiteral("Proveedor")));
    m_ficha = Crea(m_app, moFormulario, "FORM_CLIENTES", "Ficha de clientes");
    // The form lies in one box and its table in another. Copies of it therefore carry a reference
    // that the destination may not be able to resolve.
    static_cast<ZCMapObjDeTabla*>(m_ficha)->SetIdTabla(m_clientes->GetFullID());
}

void TestPortapapeles::cleanup()
{
    // The clipboard outlives a test, and withoutTheLock begins by expecting nothing to paste. The
    // list is emptied too, because closing the boxes leaves its pointers without objects.
    QGuiApplication::clipboard()->clear();
    m_pegados.clear();
    GetEstibador()->CerrarAllCajas();
}

void TestPortapapeles::Responde(std::function<void(QDialog*, QTreeView*)> haz)
{
    // Runs later, in the event loop that the dialog starts while the paste waits; at the time of
    // this call there is no dialog yet. A failed QVERIFY in here leaves the lambda alone, not the
    // test.
    QTimer::singleShot(0, this, [haz] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        QVERIFY(dialogo);
        auto* arbol = dialogo->findChild<QTreeView*>();
        QVERIFY(arbol);
        haz(dialogo, arbol);
    });
}

QString TestPortapapeles::Ids() const
{
    QStringList ids;
    for (const ZCMapObjeto* objeto : m_pegados)
        ids.append(objeto->GetIdentificador().GetTexto());
    return ids.join(' ');
}

void TestPortapapeles::copiesNameEachOther()
{
    QVERIFY(m_papeles.CopiarFrom({m_clientes}));
    QVERIFY(Pega(m_datos));
    // The identifier is taken in the box, so the copy gets a number; the title may occur twice and
    // stays as it is.
    QCOMPARE(Ids(), QStringLiteral("CLIENTES1"));
    QCOMPARE(m_pegados.first()->GetNombre(), QStringLiteral("Clientes"));

    ZCMapObjeto* proceso = Crea(m_app, moProceso, "ABRE");
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    linea->SetComentarios(QStringLiteral("igual"));
    static_cast<ZCMapObjDeTabla*>(proceso)->SetIdTabla(m_clientes->GetFullID());
    ZCMapObjeto* rejilla = Crea(m_app, moRejilla, "LISTA");
    rejilla->SetDataPropiedadOnly(0, false);
    QVERIFY(m_papeles.CopiarFrom({m_ficha, proceso}));
    QVERIFY(Pega(m_app));
    QCOMPARE(Ids(), QStringLiteral("FORM_CLIENTES1 ABRE1"));
    // The table was not copied along, so the copy goes on using the original one.
    QCOMPARE(static_cast<ZCMapObjDeTabla*>(m_pegados.first())->GetIdTabla(), m_clientes->GetFullID());
    QCOMPARE(m_pegados.last()->GetObjetoEn(moInstruccion, 0)->GetComentarios(), QStringLiteral("igual"));
}

void TestPortapapeles::partsNameEachOther()
{
    QVERIFY(m_papeles.CopiarFrom(
        {m_clientes->GetObjeto(moCampo, Id("NIF")), m_clientes->GetObjeto(moIndice, Id("POR_NIF"))}));
    QVERIFY(Pega(m_clientes));
    QCOMPARE(Ids(), QStringLiteral("NIF1 POR_NIF1"));
    // Field and index were copied together, so the copied index must name the copied field, while
    // the original index below keeps its own.
    QCOMPARE(GetCampoParte(m_pegados.last()->GetObjetoEn(moParteIndice, 0)), Id("NIF1"));
    QCOMPARE(GetCampoParte(m_clientes->GetObjeto(moIndice, Id("POR_NIF"))->GetObjetoEn(moParteIndice, 0)), Id("NIF"));

    ZCMapObjeto* proceso = Crea(m_app, moProceso, "SUMA");
    ZCMapObjeto* variable = Crea(proceso, moVariable, "TOTAL");
    ZCMapObjeto* linea = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(linea, ciSetVariableLocal);
    SetParamInstruccion(linea, 1, QStringLiteral("TOTAL"));
    SetParamInstruccion(linea, 2, QStringLiteral("TOTAL + 1"));
    QVERIFY(m_papeles.CopiarFrom({variable, linea}));
    QVERIFY(Pega(proceso));
    QCOMPARE(GetParamInstruccion(m_pegados.last(), 1), QStringLiteral("TOTAL1"));
    // Inside an expression the name alone is replaced and the rest stays. The original line must
    // not be touched by this.
    QCOMPARE(GetParamInstruccion(m_pegados.last(), 2), QStringLiteral("TOTAL1 + 1"));
    QCOMPARE(GetParamInstruccion(linea, 2), QStringLiteral("TOTAL + 1"));
}

void TestPortapapeles::theyComeAfterTheChosenOne()
{
    // The fields stand as NIF, A, B, C, so index 1 is A and index 3 is C.
    QList<ZCMapObjeto*> campos{m_clientes->GetObjetoEn(moCampo, 0)};
    for (const char* id : {"A", "B", "C"})
        campos.append(Crea(m_clientes, moCampo, id));
    // Chosen as C and A, yet the copies come as A1 and C1: the order in the table counts, not that
    // of the choice.
    QVERIFY(m_papeles.CopiarFrom({campos.at(3), campos.at(1)}));
    QVERIFY(m_papeles.PegarTo(m_clientes, *campos.at(1), &m_pegados, nullptr, nullptr, false));
    QStringList orden;
    for (const ZCMapObjeto* campo : *m_clientes->GetSublista(moCampo))
        orden.append(campo->GetIdentificador().GetTexto());
    QCOMPARE(orden.join(' '), QStringLiteral("NIF A A1 C1 B C"));
}

void TestPortapapeles::foldersBringTheirObjects()
{
    ZCProyectoCarpeta* fuera = m_datos->GetProyecto().NewCarpeta();
    fuera->SetTitulo(QStringLiteral("Ventas"));
    ZCProyectoCarpeta* dentro = fuera->NewCarpeta();
    // New objects land in the current folder. It is set back afterwards so that later ones do not
    // end up there too.
    m_datos->SetCarpetaActual(dentro);
    ZCMapObjeto* facturas = Crea(m_datos, moTabla, "FACTURAS");
    m_datos->SetCarpetaActual(nullptr);

    // FACTURAS is chosen twice, by itself and through the outer folder that holds it. One copy is
    // expected.
    QVERIFY(m_papeles.CopiarFrom({m_clientes, facturas}, {fuera}, m_datos));
    QList<ZCProyectoCarpeta*> nuevas;
    ZCProyectoCarpeta* destino = m_datos->GetProyecto().NewCarpeta();
    QVERIFY(m_papeles.PegarTo(m_datos, -1, &m_pegados, destino, &nuevas, false));
    QCOMPARE(Ids(), QStringLiteral("CLIENTES1 FACTURAS1"));
    // Reports the outer folder alone; the inner one is found within it.
    QCOMPARE(nuevas.size(), 1);
    QCOMPARE(nuevas.first()->GetTitulo(), QStringLiteral("Ventas"));
    // What was chosen by itself goes into the destination folder, what came in a folder goes into
    // the copy of that folder.
    QCOMPARE(m_datos->GetProyecto().GetCarpetaDelItem(moTabla, Id("CLIENTES1")), destino);
    QCOMPARE(m_datos->GetProyecto().GetCarpetaDelItem(moTabla, Id("FACTURAS1")), nuevas.first()->GetItem(0));
    QCOMPARE(m_datos->GetProyecto().GetCarpetaDelItem(moTabla, Id("FACTURAS")), dentro);
    QVERIFY(m_datos->GetProyecto().DeleteItem(moTabla, Id("FACTURAS1")));
    QVERIFY(!m_datos->GetProyecto().GetItem(moTabla, Id("FACTURAS1"))); // there was one entry
}

void TestPortapapeles::whatTheOtherBoxLacksIsAsked()
{
    // This application sees m_otra but not m_datos, so the table of the copied form is out of its
    // reach.
    ZCMapCaja* app = GetEstibador()->NewCajaAplicacion();
    app->AddCajaHeredada(m_otra);
    Crea(m_otra, moTabla, "CLIENTES");
    QVERIFY(m_papeles.CopiarFrom(m_ficha));
    const QByteArray antes = Bytes(app);
    Responde([](QDialog* dialogo, QTreeView*) { dialogo->reject(); });
    // Cancelling the question cancels the whole paste, and the box keeps its bytes.
    QVERIFY(!Pega(app));
    QCOMPARE(Bytes(app), antes);
    // The lock is lost while the question stands there.
    Responde([app](QDialog* dialogo, QTreeView*) {
        app->SetBloqueada(false);
        dialogo->accept();
    });
    // An accepted dialog is not enough: the lock must still be held after the answer, or nothing
    // may be written.
    QVERIFY(!Pega(app) && m_pegados.isEmpty());
    app->SetBloqueada(true);
    QCOMPARE(Bytes(app), antes);

    // The table of the same name is proposed.
    Responde([](QDialog* dialogo, QTreeView* arbol) {
        QVERIFY(arbol->model()->index(0, 0).data().toString().startsWith("CLIENTES@"));
        QCOMPARE(arbol->model()->rowCount(arbol->model()->index(0, 0)), 1);
        dialogo->accept();
    });
    QVERIFY(Pega(app));
    const auto tabla = [&] { return static_cast<ZCMapObjDeTabla*>(m_pegados.first())->GetIdTabla(); };
    // The copy now belongs to the table in m_otra, although the form was copied with that of
    // m_datos.
    QCOMPARE(tabla(), m_otra->GetObjeto(moTabla, Id("CLIENTES"))->GetFullID());

    // Without a proposal the copy keeps what it had.
    m_otra->DeleteObjeto(moTabla, Id("CLIENTES"));
    Responde([](QDialog* dialogo, QTreeView*) { dialogo->accept(); });
    QVERIFY(Pega(app));
    // Accepting without a choice leaves the reference alone, even though this application cannot
    // see the table.
    QCOMPARE(tabla(), m_clientes->GetFullID());
}

/// A copied form would else go on working in the records of the original.
void TestPortapapeles::whatIsNearerIsAsked()
{
    // Static, because the boxes are given its address and live on until cleanup, after this
    // function has returned.
    static ZCSitio sitio;
    sitio.estilo = ZCSitio::esLocal;
    m_otra->SetSitio(&sitio);
    m_otra->AddCajaHeredada(m_datos);
    const ZCMapObjeto* propia = Crea(m_otra, moTabla, "CLIENTES");
    ZCMapCaja* app = GetEstibador()->NewCajaAplicacion();
    app->SetSitio(&sitio);
    app->AddCajaHeredada(m_datos); // first, but of another solution
    app->AddCajaHeredada(m_otra);
    QVERIFY(m_papeles.CopiarFrom(m_ficha));
    Responde([](QDialog* dialogo, QTreeView* arbol) {
        // The original table can be reached here, and still there is a question, because m_otra,
        // which shares the site of the application, has a table of that name.
        QCOMPARE(arbol->model()->rowCount(), 1);
        dialogo->accept();
    });
    QVERIFY(Pega(app));
    const auto tabla = [&] { return static_cast<ZCMapObjDeTabla*>(m_pegados.first())->GetIdTabla(); };
    // The proposal is the table of the same site, not that of the box inherited first.
    QCOMPARE(tabla(), propia->GetFullID());

    // Within one box nothing is asked.
    m_app->RemoveCajaHeredada(0);
    m_app->AddCajaHeredada(m_otra);
    QVERIFY(Pega(m_app));
    QCOMPARE(tabla(), m_clientes->GetFullID());
}

void TestPortapapeles::namesFollowTheChosenTable()
{
    m_app->AddCajaHeredada(m_otra);
    // Its identifier has nothing of the table's name in it, so adapting must leave it as it is.
    Crea(m_ficha, moControl, "BTN_OK");
    QVERIFY(m_papeles.CopiarFrom(m_ficha));
    const ZCIdentificadorRef proveedores = m_otra->GetObjeto(moTabla, Id("PROVEEDORES"))->GetFullID();
    Responde([proveedores](QDialog* dialogo, QTreeView* arbol) {
        // Column 1 holds the choice; setting it stands for what a user would pick in the list.
        arbol->model()->setData(arbol->model()->index(0, 1), QVariant::fromValue(proveedores));
        dialogo->accept();
    });
    // Adapting brings up the question even within the box of the original, where a plain paste
    // asks nothing.
    QVERIFY(Pega(m_app, true));
    QCOMPARE(Ids(), QStringLiteral("FORM_PROVEEDORES"));
    // The word is replaced within the title and keeps its small letter, though the table itself is
    // titled "Proveedores".
    QCOMPARE(m_pegados.first()->GetNombre(), QStringLiteral("Ficha de proveedores"));
    QVERIFY(m_pegados.first()->GetObjeto(moControl, Id("BTN_OK")));
    // The entry in the project has to carry the adapted identifier as well.
    QVERIFY(m_app->GetProyecto().GetItem(moFormulario, Id("FORM_PROVEEDORES")));
}

void TestPortapapeles::lookingChangesNoChoice()
{
    ZCMapCaja* app = GetEstibador()->NewCajaAplicacion();
    for (const char* id : {"A", "B", "C"}) {
        ZCMapObjeto* tabla = Crea(m_datos, moTabla, id);
        static_cast<ZCMapObjDeTabla*>(Crea(m_app, moRejilla, id))->SetIdTabla(tabla->GetFullID());
    }
    // The box m_otra has none of the tables A, B and C, so the question shows three rows.
    app->AddCajaHeredada(m_otra);
    QList<ZCMapObjeto*> rejillas;
    for (ZCMapObjeto* rejilla : *m_app->GetSubcaja(moRejilla))
        rejillas.append(rejilla);
    QVERIFY(m_papeles.CopiarFrom(rejillas));
    Responde([](QDialog* dialogo, QTreeView* arbol) {
        dialogo->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(dialogo));
        arbol->setFocus();
        for (int i = 0; i < 6; ++i) {
            QTest::keyClick(QApplication::focusWidget(), Qt::Key_Down);
            // Allows for two starts. With no current row the first key leads to row 0, and the
            // rows are 0, 1, 2, 2 and so on. With row 0 current it leads to row 1, the comparison
            // adds 1, and the rows are 1, 2, 2. In both cases the last row, 2, is not left.
            QCOMPARE(arbol->currentIndex().row(), qMin(i + (arbol->currentIndex().row() > i), 2));
        }
        for (int i = 0; i < 3; ++i)
            QTest::keyClick(QApplication::focusWidget(), Qt::Key_Up);
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
        // The key may have closed the dialog already; only if it is still open does it need
        // accepting.
        if (dialogo->isVisible())
            dialogo->accept();
    });
    QVERIFY(Pega(app));
    // Moving through the rows must not have chosen anything, so each copy still uses the table of
    // its original.
    for (int i = 0; i < 3; ++i)
        QCOMPARE(static_cast<ZCMapObjDeTabla*>(m_pegados.at(i))->GetIdTabla(),
                 static_cast<ZCMapObjDeTabla*>(rejillas.at(i))->GetIdTabla());
}

void TestPortapapeles::nothingHappensByHalves()
{
    // The table alone could be pasted here. Because the field cannot, the table must not come
    // either.
    QVERIFY(m_papeles.CopiarFrom({m_clientes, m_clientes->GetObjetoEn(moCampo, 0)}));
    const QByteArray antes = Bytes(m_datos);
    QVERIFY(!Pega(m_datos)); // a field is no main object
    QCOMPARE(Bytes(m_datos), antes);

    QVERIFY(m_papeles.CopiarFrom({m_clientes}));
    const QString formato = QString::fromLatin1(ZCMimeDataMap::GetMimeType(0));
    const QByteArray bueno = QGuiApplication::clipboard()->mimeData()->data(formato);
    // The data end in a section of 2 + 4 bytes and the identifier of the table. This is the length
    // without it.
    const int sinReferencias =
        bueno.size() - int(sizeof(quint16) + sizeof(quint32)) - m_clientes->GetFullID().GetID().size();
    // Tries every proper beginning of the data, from one byte to all but the last.
    for (int n = 1; n < bueno.size(); ++n) {
        ZCMimeDataMap datos;
        datos.setData(formato, bueno.left(n));
        m_pegados.clear();
        const bool pegado = datos.CargaMapObjetos(m_datos, -1, &m_pegados, nullptr, false, nullptr, nullptr);
        if (n == sinReferencias) { // that section may be missing
            QVERIFY(pegado);
            // Removed again, so that the next length finds a single table as well.
            m_datos->DeleteObjeto(m_pegados.first());
            continue;
        }
        // A refusal must leave nothing behind and give a reason.
        QVERIFY2(!pegado && m_pegados.isEmpty() && !datos.GetMotivo().isEmpty(), qPrintable(QString::number(n)));
        QCOMPARE(m_datos->GetNumeroObjetos(moTabla), 1);
    }
    QCOMPARE(Bytes(m_datos), antes);

    // The first releases wrote no header.
    {
        // These are 2 + 4 + 1 = 7 bytes; what follows them has to load on its own.
        constexpr int Cabecera = sizeof(quint16) + sizeof(quint32) + sizeof(qint8);
        ZCMimeDataMap datos;
        datos.setData(formato, bueno.mid(Cabecera));
        m_pegados.clear();
        QVERIFY(datos.CargaMapObjetos(m_datos, -1, &m_pegados, nullptr, false, nullptr, nullptr));
        m_datos->DeleteObjeto(m_pegados.first());
    }
    QCOMPARE(Bytes(m_datos), antes);

    // Other bytes may still make sense: then everything comes, or nothing.
    QTimer cancela;
    connect(&cancela, &QTimer::timeout, [] {
        if (auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget()))
            dialogo->reject();
    });
    // Changed bytes can lead to a question too, and with nobody to answer it the loop would stand
    // still.
    cancela.start(0);
    // The fixed seed gives the same changes in each run.
    QRandomGenerator azar(1);
    for (int i = 0; i < 3000; ++i) {
        QByteArray malo = bueno;
        // The upper bound is exclusive, so one to three bytes are overwritten, perhaps with the
        // value they had.
        for (int n = azar.bounded(1, 4); n > 0; --n)
            malo[azar.bounded(malo.size())] = char(azar.bounded(256));
        ZCMimeDataMap datos;
        datos.setData(formato, malo);
        m_pegados.clear();
        const bool pegado = datos.CargaMapObjetos(m_datos, -1, &m_pegados, nullptr, false, nullptr, nullptr);
        // The box must hold CLIENTES and exactly what was reported, so nothing may slip in
        // unannounced even when the paste fails.
        QCOMPARE(m_datos->GetNumeroObjetos(moTabla), 1 + m_pegados.size());
        QVERIFY(pegado || m_pegados.isEmpty());
        // Each round has to start from one table again, and the final comparison expects the box
        // as it was.
        for (ZCMapObjeto* objeto : qAsConst(m_pegados))
            m_datos->DeleteObjeto(objeto);
    }
    QCOMPARE(Bytes(m_datos), antes);
}

void TestPortapapeles::withoutTheLock()
{
    QVERIFY(!m_papeles.EsValidoParaContenedor(m_datos, true));
    QVERIFY(m_papeles.CopiarFrom(m_clientes));
    QVERIFY(m_papeles.EsValidoParaContenedor(m_datos, true));
    // A table belongs in a data box; the application must refuse it although its own lock is not
    // the reason.
    QVERIFY(!m_papeles.EsValidoParaContenedor(m_app, true));
    m_datos->SetBloqueada(false);
    QVERIFY(!m_papeles.EsValidoParaContenedor(m_datos, true));
    // The paste checks the lock itself and does not rely on the caller having asked first.
    QVERIFY(!Pega(m_datos));
    m_datos->SetBloqueada(true);
    QCOMPARE(m_datos->GetNumeroObjetos(moTabla), 1);

    QGuiApplication::clipboard()->setText(QStringLiteral("texto"));
    QVERIFY(!m_papeles.EsValidoParaContenedor(m_datos, true));
    // Foreign content is no failure: the result is true with nothing pasted. Whoever needs to know
    // whether something came must look at the list.
    QVERIFY(Pega(m_datos));
    QVERIFY(m_pegados.isEmpty());
}

/// Also of one that is not offered for new ones. Its like among the parts stays where it is.
void TestPortapapeles::wholeObjectsOfAnyKind()
{
    QVERIFY(m_papeles.CopiarFrom({Crea(m_app, moMultipanel, "REPONER"), m_ficha}));
    QVERIFY(m_papeles.EsValidoParaContenedor(m_app, true));
    QVERIFY(m_papeles.CopiarFrom(m_clientes->NewObjeto(moTrigger)));
    // The second argument decides: with true the copied trigger is refused for its table, with
    // false it is accepted as a part.
    QVERIFY(!m_papeles.EsValidoParaContenedor(m_clientes, true));
    QVERIFY(m_papeles.EsValidoParaContenedor(m_clientes, false));
}

QTEST_MAIN(TestPortapapeles)
#include "tst_portapapeles.moc"
