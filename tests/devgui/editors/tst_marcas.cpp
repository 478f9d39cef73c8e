/*
 * Drives two linked projects through renames, creations, deletions, moves, undo, pasting and
 * random edits, and checks after saving and reloading that marks have not shifted. QtTest runs
 * init before a test function and cleanup after it; init builds the pair of projects and makes a
 * first save that records the starting marks in m_marcas. The tests then edit through m and call
 * GuardaYAbre, which compares with that record and adds newcomers to it. Since reloading replaces
 * m->datos and m->base, object pointers taken earlier must be looked up again by name.
 */
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"
#include "examples/ribera/Piezas.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/editors/ProyectosAlAzar.h"

#include <QtTest>

/// Tables, fields and global variables keep their mark, whatever happens to their names. Each object of the two
/// projects has a comment of its own, which travels with it: by that the test knows who is who.
class TestMarcas : public QObject
{
    Q_OBJECT

private slots:
    void init();
    void cleanup();

    void namesThatTakeTurns();
    void aNewFieldUnderTheOldName();
    void aTableMovedToAnInheritedProject();
    void undoAndRedo();
    void whatIsPastedIsNew();
    void theFileStaysOutOfTheBank();
    void changesAtRandom();

private:
    void Renombra(ZCMapObjeto* objeto, const char* id);
    /// Saves and loads both projects. Everybody must have the mark that he had.
    void GuardaYAbre();

    // Its address goes to ProyectosAlAzar and to the loader, so it is declared before m and
    // outlives it.
    ZCSitio m_sitio;
    std::unique_ptr<ProyectosAlAzar> m;
    QHash<QString, QString> m_marcas; ///< by comment
};

void TestMarcas::Renombra(ZCMapObjeto* objeto, const char* id)
{
    // The step is opened before the name changes and closes on leaving the function, so one rename
    // makes one entry on the undo stack.
    const PasoEdicion paso(&m->pila, objeto, ZCUndoCommandMO::cambioModificar);
    QVERIFY(objeto->SetIdentificador(Id(id), false));
}

void TestMarcas::init()
{
    m_sitio.nombre = QStringLiteral("marcas");
    m_sitio.estilo = ZCSitio::esLocal;
    m = std::make_unique<ProyectosAlAzar>(&m_sitio);
    // m_marcas is empty here, so this round accepts the marks it finds and records them as the
    // reference for the rest of the test.
    GuardaYAbre();
}

void TestMarcas::cleanup()
{
    // m holds the undo stack and pointers to both projects, so it goes before the projects are
    // closed.
    m.reset();
    GetEstibador()->CerrarAllCajas();
    m_marcas.clear();
}

void TestMarcas::GuardaYAbre()
{
    QVERIFY(GetEstibador()->SaveCajaDatos(m->base, false) && GetEstibador()->SaveCajaDatos(m->datos, false));
    // The recorded steps refer to objects that are about to be closed, so none may remain to be
    // undone after the reload.
    m->pila.clear();
    GetEstibador()->CerrarAllCajas();
    m->datos = GetEstibador()->LoadCajaDatos(&m_sitio, QStringLiteral("datos.zcd"), QString(), nullptr);
    // Loading datos must have brought base in with it: base is only looked up here, and a missing
    // one gives null and fails the check below.
    m->base = qobject_cast<ZCMapCajaDatos*>(GetEstibador()->GetCaja(QStringLiteral("base.zcd")));
    QVERIFY(m->datos && m->base);
    m->datos->SetBloqueada(true);
    m->base->SetBloqueada(true);
    QSet<QString> vistas;
    // A failed check inside the lambda returns only from the lambda, and one in this function only
    // from this function. Callers carry on unless they ask QTest::currentTestFailed.
    m->CadaUno([&](const ZCMapObjeto* objeto, const QString& marca) {
        QVERIFY2(!marca.isEmpty(), qPrintable(objeto->GetFullID().GetTexto()));
        const QString grupo = objeto->GetObjetoPadre() ? objeto->GetObjetoPadre()->GetComentarios() : QString();
        // Marks need be unique only among objects of one type whose parents have the same comment,
        // so fields of two tables may share one. Objects without a parent fall into one group with
        // an empty name. Group and mark are filled in by a single arg call, so a percent sign in a
        // comment is not taken for a placeholder.
        const QString suya = QStringLiteral("%1 %2 %3").arg(objeto->GetTipo()).arg(grupo, marca);
        QVERIFY2(!vistas.contains(suya), qPrintable(suya));
        vistas.insert(suya);
        const QString comentario = objeto->GetComentarios();
        // A comment not seen before falls back to the mark itself and passes; from then on that
        // mark is binding.
        QCOMPARE(marca, m_marcas.value(comentario, marca));
        m_marcas.insert(comentario, marca);
    });
}

void TestMarcas::namesThatTakeTurns()
{
    const auto permuta = [this](const ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* a, const char* b) {
        ZCMapObjeto* uno = en->GetObjeto(kind, Id(a));
        ZCMapObjeto* otro = en->GetObjeto(kind, Id(b));
        // The spare name frees a before otro takes it. With CONDUCTOR and ITV: the first becomes
        // ENTRETANTO, the second CONDUCTOR, and the first then ITV.
        Renombra(uno, "ENTRETANTO");
        Renombra(otro, a);
        Renombra(uno, b);
    };
    for (const char* tabla : {"FURGONETAS", "PIEZAS"}) {
        // Both passes reach the same table: after the first it is called PIEZAS, which is the name
        // the second looks for. Its two fields thus swap and swap back, with a save in between.
        permuta(m->datos->GetObjeto(moTabla, Id(tabla)), moCampo, "CONDUCTOR", "ITV");
        permuta(m->datos, moTabla, "FURGONETAS", "PIEZAS");
        // A variable may bear the name of a table, since marks are told apart by type.
        Renombra(m->datos->GetSubcaja(moVariable)->first(), tabla);
        GuardaYAbre();
    }
}

void TestMarcas::aNewFieldUnderTheOldName()
{
    ZCMapObjeto* furgonetas = m->datos->GetObjeto(moTabla, Id("FURGONETAS"));
    Renombra(furgonetas->GetObjeto(moCampo, Id("CONDUCTOR")), "CHOFER");
    m->Crea(furgonetas, moCampo, "CONDUCTOR");
    furgonetas->DeleteObjeto(moCampo, Id("ITV"));
    m->Crea(furgonetas, moCampo, "ITV");
    GuardaYAbre();
    const auto marca = [this](const char* campo) {
        return m->datos->GetObjeto(moTabla, Id("FURGONETAS"))->GetObjeto(moCampo, Id(campo))->GetMarca();
    };
    // The new ITV replaces a deleted field, so it must not be given the bare name as its mark,
    // which would pass it off as the old one.
    QVERIFY(marca("ITV") != QLatin1String("ITV"));

    // One that knows no marks makes it.
    ZCMapObjeto* nuevo = m->datos->GetObjeto(moTabla, Id("FURGONETAS"))->GetObjeto(moCampo, Id("CONDUCTOR"));
    const QString chofer = marca("CHOFER");
    for (int vez = 0; vez < 2; ++vez) {
        // Without a mark, the field gets one from its name in the save and load below, with an
        // apostrophe added if CHOFER already holds CONDUCTOR. The second pass must give the same
        // result.
        nuevo->SetMarca(QString());
        QByteArray datos;
        QDataStream escribe(&datos, QIODevice::WriteOnly);
        m->datos->SaveBinary(escribe);
        QDataStream lee(datos);
        QVERIFY(m->datos->LoadBinary(lee));
        m->datos->SetBloqueada(true);
        nuevo = m->datos->GetObjeto(moTabla, Id("FURGONETAS"))->GetObjeto(moCampo, Id("CONDUCTOR"));
        QCOMPARE(marca("CHOFER"), chofer);
        QCOMPARE(nuevo->GetMarca(), chofer == QLatin1String("CONDUCTOR") ? "CONDUCTOR'" : "CONDUCTOR");
    }
}

void TestMarcas::aTableMovedToAnInheritedProject()
{
    ZCMapObjeto* furgonetas = m->datos->GetObjeto(moTabla, Id("FURGONETAS"));
    Renombra(furgonetas->GetObjeto(moCampo, Id("CONDUCTOR")), "CHOFER");
    Renombra(m->datos->GetObjeto(moTabla, Id("PIEZAS")), "CLIENTES"); // as one over there is called
    QVERIFY(GetEstibador()->MoverMapObjeto(m->datos->GetObjeto(moTabla, Id("CLIENTES")), m->base));
    QVERIFY(GetEstibador()->MoverMapObjeto(furgonetas, m->base));
    m->Crea(m->datos, moTabla, "FURGONETAS");
    GuardaYAbre();
    QVERIFY(GetEstibador()->MoverMapObjeto(m->base->GetObjeto(moTabla, Id("FURGONETAS")), m->datos)); // numbered
    GuardaYAbre();
}

void TestMarcas::undoAndRedo()
{
    ZCMapObjeto* furgonetas = m->datos->GetObjeto(moTabla, Id("FURGONETAS"));
    Renombra(furgonetas->GetObjeto(moCampo, Id("CONDUCTOR")), "CHOFER");
    {
        const PasoEdicion paso(&m->pila, furgonetas, ZCUndoCommandMO::cambioCrear, moCampo);
        m->Crea(furgonetas, moCampo, "CONDUCTOR");
    }
    {
        const PasoEdicion paso(&m->pila, furgonetas, ZCUndoCommandMO::cambioBorrar, moCampo);
        furgonetas->DeleteObjeto(moCampo, Id("ITV"));
    }
    {
        auto* paso = new ZCUndoCommandProyecto(m->datos, ZCUndoCommandProyecto::cambioBorrar);
        const ZCUndoStacker apila(&m->pila, paso);
        // The command takes the table before it is deleted, while the pointer still leads to it.
        paso->AddMOBorrado(furgonetas);
        m->datos->DeleteObjeto(furgonetas);
    }
    const int pasos = m->pila.count();
    QCOMPARE(pasos, 4);
    QHash<QString, QString> marcas;
    const auto anota = [&] {
        m->CadaUno([&](const ZCMapObjeto* objeto, const QString& marca) {
            const QString comentario = objeto->GetComentarios();
            // Marks noted during this test come first, then those of the last save. The field
            // created above is in neither at first, so its first sighting sets the mark that later
            // undos and redos must bring back.
            QCOMPARE(marca, marcas.value(comentario, m_marcas.value(comentario, marca)));
            marcas.insert(comentario, marca);
        });
    };
    for (int vez = 0; vez < 2; ++vez) {
        // anota sits in the increment, so it runs after each single undo or redo, not just at the
        // ends.
        for (int i = 0; i < pasos; ++i, anota())
            m->pila.undo();
        QVERIFY(m->datos->GetObjeto(moTabla, Id("FURGONETAS"))->GetObjeto(moCampo, Id("ITV")));
        // The first pass redoes all 4 steps, the second only 3. The deletion of the table stays
        // undone, so the final save still has the table and its fields to check.
        for (int i = 0; i < pasos - vez; ++i, anota())
            m->pila.redo();
    }
    GuardaYAbre();
}

void TestMarcas::whatIsPastedIsNew()
{
    ZCMapObjeto* furgonetas = m->datos->GetObjeto(moTabla, Id("FURGONETAS"));
    ZCMimeDataMap copia;
    QVERIFY(copia.SetMapObjetos({furgonetas->GetObjeto(moCampo, Id("ITV"))}));
    QList<ZCMapObjeto*> pegados;
    QVERIFY(copia.CargaMapObjetos(furgonetas, -1, &pegados, nullptr, false, nullptr, nullptr));
    QCOMPARE(pegados.size(), 1);
    // With a comment of its own the pasted field counts as a newcomer; under that of ITV it would
    // be held to the mark of ITV.
    pegados.first()->SetComentarios(QStringLiteral("pegado"));
    GuardaYAbre(); // no two have the same
}

void TestMarcas::theFileStaysOutOfTheBank()
{
    Renombra(m->datos->GetObjeto(moTabla, Id("PIEZAS")), "RECAMBIOS");
    m->datos->GetBank().NewItemFile(QStringLiteral("a.js"))->SetContenido("var a;");
    QByteArray datos;
    QDataStream escribe(&datos, QIODevice::WriteOnly);
    m->datos->SaveBinary(escribe);
    GuardaYAbre();
    QCOMPARE(m->datos->GetBank().GetItems().size(), 1);
    QCOMPARE(m->datos->GetBank().GetItems().first()->GetNombre(), QStringLiteral("a.js"));

    // Programs without marks have one file more, and write it as it came.
    ZCMapCajaDatos otra;
    QDataStream lee(datos);
    otra.LoadBinary(lee);
    otra.SetBloqueada(true);
    // The text is taken while the marks are still there; the loop below wipes them, leaving this
    // file as their only carrier.
    otra.GetBank().NewItemFile(QStringLiteral(".marcas"))->SetContenido(TextoMarcas(otra));
    for (EMITipoMapObjeto kind : {moTabla, moVariable})
        for (ZCMapObjeto* objeto : *otra.GetSubcaja(kind)) {
            objeto->SetMarca(QString());
            if (const ZCSubcaja* campos = objeto->GetSubcaja(moCampo))
                for (ZCMapObjeto* campo : *campos)
                    campo->SetMarca(QString());
        }
    QVERIFY(TextoMarcas(otra).isEmpty());
    QByteArray devueltos;
    QDataStream devuelve(&devueltos, QIODevice::WriteOnly);
    otra.SaveBinary(devuelve);
    devuelve << qint32(0);
    QDataStream relee(devueltos);
    const quint32 build = m->datos->GetBuild();
    const QDateTime fecha = m->datos->GetFechaBuild();
    QVERIFY(m->datos->LoadBinary(relee));
    // The build number and date from before the load are put back, whatever the loaded bytes
    // brought.
    m->datos->SetBuild(build, fecha);
    // Only a.js may be left: loading has to take the marks file out of the bank. The save that
    // follows then checks that its marks reached their objects, the renamed table among them.
    QCOMPARE(m->datos->GetBank().GetItems().size(), 1);
    m->datos->SetBloqueada(true);
    GuardaYAbre();
}

void TestMarcas::changesAtRandom()
{
    for (const uint semilla : Semillas(3)) {
        QRandomGenerator azar(semilla);
        for (int i = 0; i < 150; ++i) {
            m->Cambia(azar);
            // Only a zero goes on to the save, about one step in 8, so some 19 saves in 150 steps,
            // with several changes piled up between them.
            if (azar.bounded(8))
                continue;
            GuardaYAbre();
            if (QTest::currentTestFailed()) {
                qWarning("seed %u, step %d", semilla, i);
                return;
            }
        }
        // QtTest calls these two only around the whole function, so a new seed needs them by hand
        // to start from fresh projects and an empty record. After the last seed, the pair left by
        // init goes with the regular cleanup.
        cleanup();
        init();
    }
}

QTEST_MAIN(TestMarcas)
#include "tst_marcas.moc"
