#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "examples/ribera/Solucion.h"

#include <QComboBox>
#include <QLineEdit>
#include <QUndoStack>
#include <QtTest>

static QByteArray Bytes(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    objeto->SaveBinary(s);
    return bytes;
}

/// The property inspector over the sample solution, used as people use it.
class TestInspector : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanup();
    void lookingChangesNothing_data();
    void lookingChangesNothing();

private:
    Solucion m_solucion{};
    QList<CaminoObjeto> m_objetos; ///< of the sample, one of each kind at least; an undo makes them anew
    ZCMainWindow* m_ventana = nullptr;
    ZCMapObjetoPropertyTreeView* m_inspector = nullptr;
    ZCMapObjetoPropertyModel* m_modelo = nullptr;
    ZCMapObjetoPropertyProxyModel* m_visibles = nullptr;
};

static void JuntaSubobjetos(ZCMapObjeto* objeto, QSet<int>& vistos, QList<ZCMapObjeto*>& hallados)
{
    // Of each kind of sub-object, and of each instruction, one.
    for (EMITipoMapObjeto kind : objeto->GetTiposSubcajas()) {
        for (int i = 0; i < objeto->GetNumeroObjetos(kind); ++i) {
            ZCMapObjeto* sub = objeto->GetObjetoEn(kind, i);
            const int clase = kind * 1000 + (kind == moInstruccion ? GetComandoInstruccion(sub) : 0);
            if (!vistos.contains(clase)) {
                vistos.insert(clase);
                hallados.append(sub);
            }
            JuntaSubobjetos(sub, vistos, hallados);
        }
    }
}

void TestInspector::initTestCase()
{
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    QSet<int> vistos;
    QList<ZCMapObjeto*> objetos;
    for (ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
        for (int kind = 0; kind < moNumeroDeTipos; ++kind) {
            if (!caja->EsTipoValidoParaContenerlo(EMITipoMapObjeto(kind)))
                continue;
            if (caja->GetNumeroObjetos(EMITipoMapObjeto(kind)) == 0)
                caja->NewObjeto(EMITipoMapObjeto(kind));
            for (int i = 0; i < caja->GetNumeroObjetos(EMITipoMapObjeto(kind)); ++i) {
                ZCMapObjeto* objeto = caja->GetObjetoEn(EMITipoMapObjeto(kind), i);
                objetos.append(objeto);
                JuntaSubobjetos(objeto, vistos, objetos);
            }
        }
    }
    for (const ZCMapObjeto* objeto : qAsConst(objetos))
        m_objetos.append(CaminoObjeto(objeto));
    m_ventana = new ZCMainWindow(QStringLiteral("tst_inspector"));
    m_inspector = new ZCMapObjetoPropertyTreeView;
    m_modelo = new ZCMapObjetoPropertyModel(m_inspector);
    m_visibles = new ZCMapObjetoPropertyProxyModel(m_inspector);
    m_visibles->setSourceModel(m_modelo);
    m_inspector->setModel(m_visibles);
    m_ventana->setCentralWidget(m_inspector);
    m_ventana->resize(600, 800);
    m_ventana->show();
    m_ventana->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana));
}

void TestInspector::cleanup()
{
    m_modelo->setMapObjeto(nullptr);
    while (m_ventana->GetUndoStack()->canUndo())
        m_ventana->GetUndoStack()->undo();
    m_ventana->GetUndoStack()->clear();
}

void TestInspector::lookingChangesNothing_data()
{
    QTest::addColumn<QString>("caja");
    QTest::addColumn<int>("kind");
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas()) {
            QString plural;
            ZCMapObjeto::GetMapInfoNombrePlural(kind, plural);
            QTest::addRow("%s: %s", qPrintable(caja->GetIdentificador()), qPrintable(plural))
                << caja->GetIdentificador() << int(kind);
        }
    }
}

void TestInspector::lookingChangesNothing()
{
    QFETCH(QString, caja);
    QFETCH(int, kind);
    const ZCMapCaja* suya = GetEstibador()->GetCaja(caja);
    QSet<int> vistos;
    const bool todos = qEnvironmentVariableIsSet("SEMILLAS");
    const int cuantos = todos ? suya->GetNumeroObjetos(EMITipoMapObjeto(kind)) : 4;
    for (int i = 0; i < cuantos && i < suya->GetNumeroObjetos(EMITipoMapObjeto(kind)); ++i) {
        ZCMapObjeto* principal = suya->GetObjetoEn(EMITipoMapObjeto(kind), i);
        const QByteArray antes = Bytes(principal);
        QList<ZCMapObjeto*> objetos{principal};
        JuntaSubobjetos(principal, vistos, objetos);
        for (ZCMapObjeto* objeto : qAsConst(objetos)) {
            m_modelo->setMapObjeto(objeto);
            const QPersistentModelIndex propiedades = m_visibles->index(0, 0);
            m_inspector->expand(propiedades);
            m_inspector->setCurrentIndex(propiedades);
            m_inspector->setFocus();
            QTest::keyClick(QApplication::focusWidget(), Qt::Key_Down);
            int visitadas = 0;
            for (; m_inspector->currentIndex().parent() == propiedades && visitadas < 1000; ++visitadas) {
                const QPersistentModelIndex fila = m_inspector->currentIndex();
                QTest::keyClick(QApplication::focusWidget(), Qt::Key_Down);
                if (m_inspector->currentIndex() == fila)
                    break;
            }
            QVERIFY((objeto->EsObjetoAuto() || visitadas >= 3) && visitadas <= m_visibles->rowCount(propiedades));
            for (int fila = 0; fila < 3; ++fila)
                QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
        }
        m_modelo->setMapObjeto(nullptr);
        QVERIFY2(Bytes(principal) == antes, principal->GetIdentificador().GetID().constData());
        QCOMPARE(m_ventana->GetUndoStack()->count(), 0);
    }
}

QTEST_MAIN(TestInspector)
#include "tst_inspector.moc"
