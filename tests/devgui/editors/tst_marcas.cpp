#include "core/kinds/TablaEnlaces.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"
#include "examples/ribera/Piezas.h"

#include <QRandomGenerator>
#include <QUndoStack>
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
    ZCMapObjeto* Crea(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id);
    void Renombra(ZCMapObjeto* objeto, const char* id);
    /// Saves and loads both projects. Everybody must have the mark that he had.
    void GuardaYAbre();
    template<class F>
    void CadaUno(F f) const;

    ZCSitio m_sitio;
    ZCMapCajaDatos* m_base = nullptr;
    ZCMapCajaDatos* m_datos = nullptr;
    QHash<QString, QString> m_marcas; ///< by comment
    int m_creados = 0;
    std::unique_ptr<QUndoStack> m_pila;
};

template<class F>
void TestMarcas::CadaUno(F f) const
{
    for (ZCMapCaja* caja : {m_base, m_datos})
        for (EMITipoMapObjeto kind : {moTabla, moVariable})
            if (const ZCSubcaja* subcaja = caja->GetSubcaja(kind))
                for (ZCMapObjeto* objeto : ZCSubcaja(*subcaja)) {
                    f(objeto, MarcaCompleta(objeto));
                    if (const ZCSubcaja* campos = objeto->GetSubcaja(moCampo))
                        for (ZCMapObjeto* campo : ZCSubcaja(*campos))
                            if (!campo->EsObjetoAuto())
                                f(campo, campo->GetMarca());
                }
}

ZCMapObjeto* TestMarcas::Crea(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = en->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), true);
    objeto->SetComentarios(QString::number(++m_creados));
    if (kind == moTabla)
        CadaUno([&](ZCMapObjeto* campo, const QString&) { // those that each table is born with
            if (campo->GetObjetoPadre() == objeto)
                campo->SetComentarios(QString::number(++m_creados));
        });
    return objeto;
}

void TestMarcas::Renombra(ZCMapObjeto* objeto, const char* id)
{
    const PasoEdicion paso(m_pila.get(), objeto, ZCUndoCommandMO::cambioModificar);
    QVERIFY(objeto->SetIdentificador(Id(id), false));
}

void TestMarcas::init()
{
    m_sitio.nombre = QStringLiteral("marcas");
    m_sitio.estilo = ZCSitio::esLocal;
    m_base = GetEstibador()->NewCajaDatos(&m_sitio);
    m_base->SetIdentificador(QStringLiteral("base.zcd"));
    m_datos = GetEstibador()->NewCajaDatos(&m_sitio);
    m_datos->SetIdentificador(QStringLiteral("datos.zcd"));
    m_datos->AddCajaHeredada(m_base);
    m_pila = std::make_unique<QUndoStack>();
    Crea(m_base, moTabla, "CLIENTES");
    ZCMapObjeto* furgonetas = Crea(m_datos, moTabla, "FURGONETAS");
    for (const char* id : {"CONDUCTOR", "ITV", "MATRICULA"})
        Crea(furgonetas, moCampo, id);
    Crea(m_datos, moTabla, "PIEZAS");
    Crea(m_datos, moVariable, "ULTIMA");
    GuardaYAbre();
}

void TestMarcas::cleanup()
{
    m_pila.reset();
    GetEstibador()->CerrarAllCajas();
    m_marcas.clear();
}

void TestMarcas::GuardaYAbre()
{
    QVERIFY(GetEstibador()->SaveCajaDatos(m_base, false) && GetEstibador()->SaveCajaDatos(m_datos, false));
    m_pila->clear();
    GetEstibador()->CerrarAllCajas();
    m_datos = GetEstibador()->LoadCajaDatos(&m_sitio, QStringLiteral("datos.zcd"), QString(), nullptr);
    m_base = qobject_cast<ZCMapCajaDatos*>(GetEstibador()->GetCaja(QStringLiteral("base.zcd")));
    QVERIFY(m_datos && m_base);
    m_datos->SetBloqueada(true);
    m_base->SetBloqueada(true);
    QSet<QString> vistas;
    CadaUno([&](const ZCMapObjeto* objeto, const QString& marca) {
        QVERIFY2(!marca.isEmpty(), qPrintable(objeto->GetFullID().GetTexto()));
        const QString grupo = objeto->GetObjetoPadre() ? objeto->GetObjetoPadre()->GetComentarios() : QString();
        const QString suya = QStringLiteral("%1 %2 %3").arg(objeto->GetTipo()).arg(grupo, marca);
        QVERIFY2(!vistas.contains(suya), qPrintable(suya));
        vistas.insert(suya);
        const QString comentario = objeto->GetComentarios();
        QCOMPARE(marca, m_marcas.value(comentario, marca));
        m_marcas.insert(comentario, marca);
    });
}

void TestMarcas::namesThatTakeTurns()
{
    const auto permuta = [this](const ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* a, const char* b) {
        ZCMapObjeto* uno = en->GetObjeto(kind, Id(a));
        ZCMapObjeto* otro = en->GetObjeto(kind, Id(b));
        Renombra(uno, "ENTRETANTO");
        Renombra(otro, a);
        Renombra(uno, b);
    };
    for (const char* tabla : {"FURGONETAS", "PIEZAS"}) {
        permuta(m_datos->GetObjeto(moTabla, Id(tabla)), moCampo, "CONDUCTOR", "ITV");
        permuta(m_datos, moTabla, "FURGONETAS", "PIEZAS");
        Renombra(m_datos->GetSubcaja(moVariable)->first(), tabla);
        GuardaYAbre();
    }
}

void TestMarcas::aNewFieldUnderTheOldName()
{
    ZCMapObjeto* furgonetas = m_datos->GetObjeto(moTabla, Id("FURGONETAS"));
    Renombra(furgonetas->GetObjeto(moCampo, Id("CONDUCTOR")), "CHOFER");
    Crea(furgonetas, moCampo, "CONDUCTOR");
    furgonetas->DeleteObjeto(moCampo, Id("ITV"));
    Crea(furgonetas, moCampo, "ITV");
    GuardaYAbre();
    const auto marca = [this](const char* campo) {
        return m_datos->GetObjeto(moTabla, Id("FURGONETAS"))->GetObjeto(moCampo, Id(campo))->GetMarca();
    };
    QVERIFY(marca("ITV") != QLatin1String("ITV"));

    // One that knows no marks makes it.
    ZCMapObjeto* nuevo = m_datos->GetObjeto(moTabla, Id("FURGONETAS"))->GetObjeto(moCampo, Id("CONDUCTOR"));
    const QString chofer = marca("CHOFER");
    for (int vez = 0; vez < 2; ++vez) {
        nuevo->SetMarca(QString());
        QByteArray datos;
        QDataStream escribe(&datos, QIODevice::WriteOnly);
        m_datos->SaveBinary(escribe);
        QDataStream lee(datos);
        QVERIFY(m_datos->LoadBinary(lee));
        m_datos->SetBloqueada(true);
        nuevo = m_datos->GetObjeto(moTabla, Id("FURGONETAS"))->GetObjeto(moCampo, Id("CONDUCTOR"));
        QCOMPARE(marca("CHOFER"), chofer);
        QCOMPARE(nuevo->GetMarca(), chofer == QLatin1String("CONDUCTOR") ? "CONDUCTOR'" : "CONDUCTOR");
    }
}

void TestMarcas::aTableMovedToAnInheritedProject()
{
    ZCMapObjeto* furgonetas = m_datos->GetObjeto(moTabla, Id("FURGONETAS"));
    Renombra(furgonetas->GetObjeto(moCampo, Id("CONDUCTOR")), "CHOFER");
    Renombra(m_datos->GetObjeto(moTabla, Id("PIEZAS")), "CLIENTES"); // as one over there is called
    QVERIFY(GetEstibador()->MoverMapObjeto(m_datos->GetObjeto(moTabla, Id("CLIENTES")), m_base));
    QVERIFY(GetEstibador()->MoverMapObjeto(furgonetas, m_base));
    Crea(m_datos, moTabla, "FURGONETAS");
    GuardaYAbre();
    QVERIFY(GetEstibador()->MoverMapObjeto(m_base->GetObjeto(moTabla, Id("FURGONETAS")), m_datos)); // numbered
    GuardaYAbre();
}

void TestMarcas::undoAndRedo()
{
    ZCMapObjeto* furgonetas = m_datos->GetObjeto(moTabla, Id("FURGONETAS"));
    Renombra(furgonetas->GetObjeto(moCampo, Id("CONDUCTOR")), "CHOFER");
    {
        const PasoEdicion paso(m_pila.get(), furgonetas, ZCUndoCommandMO::cambioCrear, moCampo);
        Crea(furgonetas, moCampo, "CONDUCTOR");
    }
    {
        const PasoEdicion paso(m_pila.get(), furgonetas, ZCUndoCommandMO::cambioBorrar, moCampo);
        furgonetas->DeleteObjeto(moCampo, Id("ITV"));
    }
    {
        auto* paso = new ZCUndoCommandProyecto(m_datos, ZCUndoCommandProyecto::cambioBorrar);
        const ZCUndoStacker apila(m_pila.get(), paso);
        paso->AddMOBorrado(furgonetas);
        m_datos->DeleteObjeto(furgonetas);
    }
    const int pasos = m_pila->count();
    QCOMPARE(pasos, 4);
    QHash<QString, QString> marcas;
    const auto anota = [&] {
        CadaUno([&](const ZCMapObjeto* objeto, const QString& marca) {
            const QString comentario = objeto->GetComentarios();
            QCOMPARE(marca, marcas.value(comentario, m_marcas.value(comentario, marca)));
            marcas.insert(comentario, marca);
        });
    };
    for (int vez = 0; vez < 2; ++vez) {
        for (int i = 0; i < pasos; ++i, anota())
            m_pila->undo();
        QVERIFY(m_datos->GetObjeto(moTabla, Id("FURGONETAS"))->GetObjeto(moCampo, Id("ITV")));
        for (int i = 0; i < pasos - vez; ++i, anota())
            m_pila->redo();
    }
    GuardaYAbre();
}

void TestMarcas::whatIsPastedIsNew()
{
    ZCMapObjeto* furgonetas = m_datos->GetObjeto(moTabla, Id("FURGONETAS"));
    ZCMimeDataMap copia;
    QVERIFY(copia.SetMapObjetos({furgonetas->GetObjeto(moCampo, Id("ITV"))}));
    QList<ZCMapObjeto*> pegados;
    QVERIFY(copia.CargaMapObjetos(furgonetas, -1, &pegados, nullptr, false, nullptr, nullptr));
    QCOMPARE(pegados.size(), 1);
    pegados.first()->SetComentarios(QStringLiteral("pegado"));
    GuardaYAbre(); // no two have the same
}

void TestMarcas::theFileStaysOutOfTheBank()
{
    Renombra(m_datos->GetObjeto(moTabla, Id("PIEZAS")), "RECAMBIOS");
    m_datos->GetBank().NewItemFile(QStringLiteral("a.js"))->SetContenido("var a;");
    QByteArray datos;
    QDataStream escribe(&datos, QIODevice::WriteOnly);
    m_datos->SaveBinary(escribe);
    GuardaYAbre();
    QCOMPARE(m_datos->GetBank().GetItems().size(), 1);
    QCOMPARE(m_datos->GetBank().GetItems().first()->GetNombre(), QStringLiteral("a.js"));

    // Programs without marks see one file more, and write it as it came.
    ZCMapCajaAplicacion otra;
    QDataStream lee(datos);
    otra.LoadBinary(lee);
    QCOMPARE(otra.GetBank().GetItems().size(), 2);
    QByteArray devueltos;
    QDataStream devuelve(&devueltos, QIODevice::WriteOnly);
    otra.SaveBinary(devuelve);
    devuelve << qint32(0);
    QDataStream relee(devueltos);
    const quint32 build = m_datos->GetBuild();
    const QDateTime fecha = m_datos->GetFechaBuild();
    QVERIFY(m_datos->LoadBinary(relee));
    m_datos->SetBuild(build, fecha);
    QCOMPARE(m_datos->GetBank().GetItems().size(), 1);
    m_datos->SetBloqueada(true);
    GuardaYAbre();
}

/// A few seeds; more of them, and longer: SEMILLAS=200.
void TestMarcas::changesAtRandom()
{
    const int semillas = qMax(3, qEnvironmentVariableIntValue("SEMILLAS"));
    static const char* const nombres[] = {"A", "B", "C", "D", "E", "F"};
    for (int semilla = 0; semilla < semillas; ++semilla) {
        QRandomGenerator azar(semilla);
        const auto nombre = [&] { return nombres[azar.bounded(6)]; };
        for (int i = 0; i < 150; ++i) {
            QList<ZCMapObjeto*> todos, tablas;
            CadaUno([&](ZCMapObjeto* objeto, const QString&) {
                todos += objeto;
                if (objeto->GetTipo() == moTabla)
                    tablas += objeto;
            });
            ZCMapObjeto* uno = todos.at(azar.bounded(todos.size()));
            ZCMapObjeto* tabla = tablas.at(azar.bounded(tablas.size()));
            ZCMapCajaDatos* caja = azar.bounded(2) ? m_datos : m_base;
            switch (azar.bounded(9)) {
            case 0:
            case 1: {
                const PasoEdicion paso(m_pila.get(), uno, ZCUndoCommandMO::cambioModificar);
                uno->SetIdentificador(Id(nombre()), azar.bounded(2));
                break;
            }
            case 2: {
                const PasoEdicion paso(m_pila.get(), tabla, ZCUndoCommandMO::cambioCrear, moCampo);
                Crea(tabla, moCampo, nombre());
                break;
            }
            case 3: {
                auto* paso = new ZCUndoCommandProyecto(caja, ZCUndoCommandProyecto::cambioCrear);
                const ZCUndoStacker apila(m_pila.get(), paso);
                paso->AddMOCreado(Crea(caja, azar.bounded(2) ? moTabla : moVariable, nombre()));
                break;
            }
            case 4:
                if (uno->GetObjetoPadre()) {
                    const PasoEdicion paso(m_pila.get(), uno, ZCUndoCommandMO::cambioBorrar);
                    uno->GetObjetoPadre()->DeleteObjeto(uno);
                } else if (tablas.size() > 1) {
                    auto* paso = new ZCUndoCommandProyecto(uno->GetCaja(), ZCUndoCommandProyecto::cambioBorrar);
                    const ZCUndoStacker apila(m_pila.get(), paso);
                    paso->AddMOBorrado(uno);
                    uno->GetCaja()->DeleteObjeto(uno);
                }
                break;
            case 5:
                GetEstibador()->MoverMapObjeto(tabla, tabla->GetCaja() == m_datos ? m_base : m_datos);
                m_pila->clear(); // its steps end with it
                break;
            case 6: m_pila->undo(); break;
            case 7: m_pila->redo(); break;
            case 8:
                GuardaYAbre();
                if (QTest::currentTestFailed()) {
                    qWarning("seed %d, step %d", semilla, i);
                    return;
                }
                break;
            }
        }
        cleanup();
        init();
    }
}

QTEST_MAIN(TestMarcas)
#include "tst_marcas.moc"
