/*
 * Runs the client in English on the Ribera example and searches its windows for texts that the
 * solution holds in Spanish. Setup gathers those texts from two map boxes and takes out the ones
 * that English uses too. Both tests open windows and hand them to the same search, which adds its
 * finds to a shared list that must be empty at the end. Setup has to come first, since the word
 * set, the session and the box all come from it.
 */
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"
#include "tests/examples/TextosSolucion.h"
#include "tests/programs/zclient/Paseo.h"

#include <QAbstractButton>
#include <QComboBox>
#include <QDockWidget>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QMenu>
#include <QTabBar>
#include <QTreeWidget>

/// Whoever has chosen English reads nothing in Spanish but what the records hold.
class tst_idioma_cliente : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    void theWholeApplicationSpeaksEnglish();
    void formsSpeakEnglish();

private:
    /// What in that window has been left in Spanish.
    void Busca(const QString& donde, const QWidget* ventana);

    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    const ZCMapCaja* m_caja = nullptr;
    // Kept as SinAdornos() leaves them, so a text must go through it before it is looked up here.
    QSet<QString> m_enEspanol;
    QStringList m_halladas;
};

// Drops shortcut marks and colons, so that "&Nombre:" on a label matches "Nombre" in the map. The
// text comes by value and the caller's stays as it was.
static QString SinAdornos(QString texto) { return texto.remove(QLatin1Char('&')).remove(QLatin1Char(':')).trimmed(); }

void tst_idioma_cliente::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    // The locale is set before Entra() makes the client, so the session starts in English.
    QVERIFY(m_aplicacion->SetCurrentLocale(QLocale(QLocale::English, QLocale::UnitedStates), false));
    m_ribera = std::make_unique<ClienteRibera>();
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    m_caja = GetEstibador()->GetCaja(QStringLiteral("ribera.zca"));

    // Words that both languages have are no mistake.
    QSet<QString> inglesas;
    for (const char* id : {"ribera.zcd", "ribera.zca"}) {
        const ZCMapCaja* caja = GetEstibador()->GetCaja(QLatin1String(id));
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            for (const ZCMapObjeto* objeto : *caja->GetSubcaja(kind))
                RecorreTextos(objeto, [&](const ZCMapObjeto*, const ZCStringsMapIdiomas& textos) {
                    if (textos.textos.size() > 1) // those of one language are for all
                        m_enEspanol.insert(SinAdornos(textos.GetString(QLocale(QLocale::Spanish, QLocale::Spain))));
                    inglesas.insert(SinAdornos(textos.GetString(QLocale(QLocale::English, QLocale::UnitedStates))));
                });
    }
    // Taken away after both boxes are read, so that an English text in one box also clears the
    // same word found as Spanish in the other.
    m_enEspanol -= inglesas;
    // With an empty set the search would find nothing and both tests would pass without proving
    // anything.
    QVERIFY(m_enEspanol.size() > 200);
}

void tst_idioma_cliente::cleanupTestCase()
{
    // The reverse of the order of creation: the client came from m_ribera, and widgets must not
    // outlive the application.
    m_cliente.reset();
    m_ribera.reset();
    m_aplicacion.reset();
}

void tst_idioma_cliente::Busca(const QString& donde, const QWidget* ventana)
{
    // The whole text has to match: a Spanish word inside a longer sentence is not found.
    const auto mira = [&](const QString& texto) {
        if (m_enEspanol.contains(SinAdornos(texto)))
            m_halladas.append(donde + QStringLiteral(": ") + texto);
    };
    // findChildren() gives descendants but not the window itself, whose title counts too.
    QList<const QWidget*> widgets{ventana};
    for (const QWidget* widget : ventana->findChildren<QWidget*>())
        widgets.append(widget);
    for (const QWidget* widget : qAsConst(widgets)) {
        mira(widget->windowTitle());
        mira(widget->toolTip());
        // A widget without the property gives an invalid QVariant, which becomes an empty text, so
        // one loop serves labels, buttons and group boxes.
        for (const char* propiedad : {"text", "title"})
            if (!qobject_cast<const QLineEdit*>(widget)) // that is what a record holds
                mira(widget->property(propiedad).toString());
        for (const QAction* accion : widget->actions()) {
            mira(accion->text());
            mira(accion->toolTip());
        }
        if (const auto* combo = qobject_cast<const QComboBox*>(widget))
            mira(combo->currentText());
        if (const auto* hojas = qobject_cast<const QTabBar*>(widget))
            for (int i = 0; i < hojas->count(); ++i)
                mira(hojas->tabText(i));
        if (const auto* vista = qobject_cast<const QAbstractItemView*>(widget); vista && vista->model())
            for (int i = 0; i < vista->model()->columnCount(); ++i)
                mira(vista->model()->headerData(i, Qt::Horizontal).toString());
        // An empty text is contained in any other, so this search gives the items at all depths of
        // the tree.
        if (const auto* arbol = qobject_cast<const QTreeWidget*>(widget))
            for (const QTreeWidgetItem* rama : arbol->findItems(QString(), Qt::MatchContains | Qt::MatchRecursive))
                mira(rama->text(0));
    }
}

void tst_idioma_cliente::theWholeApplicationSpeaksEnglish()
{
    m_halladas.clear();
    Paseo paseo(m_cliente.get());
    int vistas = 0;
    paseo.m_mira = [&](const QString& donde, QWidget* ventana) {
        ++vistas;
        Busca(donde, ventana);
    };
    paseo.Mira(QStringLiteral("inicio"), &paseo.GetVentana());
    QList<const ZCMapObjeto*> acciones;
    m_caja->GetObjetos(moAction, acciones);
    for (const ZCMapObjeto* accion : qAsConst(acciones))
        if (accion->GetIdentificador() != Id("LECTORES")) // others may use their port
            paseo.Abre(accion);
    m_halladas.removeDuplicates();
    QVERIFY2(m_halladas.isEmpty(), qPrintable(m_halladas.join(QLatin1Char('\n'))));
    // A walk that opened hardly any window would also leave the list empty, so the number of
    // windows seen is checked as well.
    QVERIFY2(vistas > 30, qPrintable(QString::number(vistas)));
}

void tst_idioma_cliente::formsSpeakEnglish()
{
    m_halladas.clear();
    QList<const ZCMapObjeto*> formularios;
    m_caja->GetObjetos(moFormulario, formularios);
    for (const ZCMapObjeto* formulario : qAsConst(formularios)) {
        const ZCMapObjeto* tabla = GetTablaAsociada(formulario);
        if (!tabla)
            continue;
        std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla->GetIdentificador().GetID().constData());
        // Without a record 1 the form is shown on initial contents, since its labels can be read
        // all the same.
        if (!ficha->Leer(1))
            ficha->InitContenidos();
        // The record moves into the processor, and ficha is empty from here on.
        auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
        procesador->InitObjetoMain(formulario);
        ZCFormularioDlg dialogo(nullptr);
        QVERIFY(dialogo.InitProcesador(procesador));
        dialogo.show();
        const QString donde = QStringLiteral("f_") + formulario->GetIdentificador().GetTexto().toLower();
        // With FOTOS set to a folder, the form CLIENTE is also saved there as f_cliente.png. The
        // wait lets it paint first.
        if (!qEnvironmentVariableIsEmpty("FOTOS")) {
            QTest::qWait(300);
            dialogo.grab().save(qEnvironmentVariable("FOTOS") + QLatin1Char('/') + donde + QStringLiteral(".png"));
        }
        Busca(donde, &dialogo);
    }
    m_halladas.removeDuplicates();
    QVERIFY2(m_halladas.isEmpty(), qPrintable(m_halladas.join(QLatin1Char('\n'))));
}

QTEST_MAIN(tst_idioma_cliente)
#include "tst_idioma_cliente.moc"
