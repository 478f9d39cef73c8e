/*
 * Walks the trees of controls over all views of a solution and collects each path they offer, then
 * checks that the path resolves, once against the definitions in the core and once against the
 * widgets of forms that are really opened. Halfway through, the objects are renamed: paths stored
 * in connect events have to follow, and both checks run again under the new names. The tests share
 * the solution in m_caja and change it, so their order counts.
 */
#include "core/kinds/EventoConnect.h"
#include "core/kinds/Formulario.h"
#include "devgui/pickers/ZCControlesTreeModel.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QSet>

/// A path that the developer chooses in the tree of controls leads the core to the object, and the client to its
/// widget.
class tst_sendas_control : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }

    void theCoreFindsEachElement();
    void theClientFindsEachWidget();
    // QtTest runs the slots in the order of their declaration. This one leaves the new names in
    // place, and the two after it depend on that.
    void storedPathsFollowNewNames();
    void theCoreFindsThemUnderTheirNewNames() { theCoreFindsEachElement(); }
    void theClientFindsThemUnderTheirNewNames() { theClientFindsEachWidget(); }

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    struct Elemento
    {
        const ZCMapObjeto* vista;  ///< over which the tree was opened
        const ZCMapObjeto* objeto; ///< null for the status bar
        QString senda;
    };
    QList<Elemento> Elementos() const;

    ZCMapCaja* m_caja = nullptr;
};

void tst_sendas_control::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    QVERIFY(m_caja);
}

/// All that the trees show over all views of the solution.
QList<tst_sendas_control::Elemento> tst_sendas_control::Elementos() const
{
    QList<Elemento> todos;
    QList<const ZCMapObjeto*> vistas;
    m_caja->GetAllObjetosAparcables(vistas);
    for (const ZCMapObjeto* vista : qAsConst(vistas)) {
        const ZCControlesTreeModel modelo(vista, false, true, nullptr);
        // An invalid index stands for the root, so the walk starts above the first row and goes on
        // level by level.
        QList<QModelIndex> pendientes{QModelIndex()};
        while (!pendientes.isEmpty()) {
            const QModelIndex padre = pendientes.takeFirst();
            for (int fila = 0; fila < modelo.rowCount(padre); ++fila) {
                const QModelIndex indice = modelo.index(fila, 0, padre);
                Elemento e{vista, static_cast<const ZCMapObjeto*>(modelo.GetItem(indice)->GetData()), {}};
                modelo.GetIDCompuesoAt(indice, e.senda);
                // An element without a path is left out of the result, but its index is still
                // queued below, or its children would be missed.
                if (!e.senda.isEmpty())
                    todos << e;
                pendientes << indice;
            }
        }
    }
    return todos;
}

void tst_sendas_control::theCoreFindsEachElement()
{
    const QList<Elemento> elementos = Elementos();
    // With empty trees the loop would have nothing to check and the test would pass.
    QVERIFY(elementos.size() > 300);
    for (const Elemento& e : elementos) {
        QList<const ZCMapObjeto*> hallados;
        QString error;
        const ZCMapObjeto* fin = e.vista->AnalizarIdCompuestoControl(e.senda, hallados, error);
        const QString donde = e.vista->GetIdentificador().GetTexto() + ": " + e.senda + '\n' + error;
        QVERIFY2(fin, qPrintable(donde));
        // The last object found is the target of the path. If none was found, value(-1) gives null
        // and the comparison fails instead of reading outside the list.
        QVERIFY2(!e.objeto || hallados.value(hallados.size() - 1) == e.objeto, qPrintable(donde));
    }
}

void tst_sendas_control::theClientFindsEachWidget()
{
    QHash<const ZCMapObjeto*, QStringList> sendas;
    // e.objeto may be null, so the paths with a leading dot are ruled out before it is read.
    for (const Elemento& e : Elementos())
        if (e.vista->GetTipo() == moFormulario && !e.senda.startsWith('.') && e.objeto->GetTipo() != moColumna)
            sendas[e.vista] << e.senda;
    QVERIFY(sendas.size() > 10);
    for (auto i = sendas.constBegin(); i != sendas.constEnd(); ++i) {
        ZCIdentificadorRef tabla;
        if (i.key()->GetOrigen(tabla) != odFicha)
            continue;
        QString caja;
        ZCIdentificadorPrimario id;
        tabla.Partir(caja, id);
        const QByteArray formulario = i.key()->GetIdentificador().GetTexto().toLatin1();
        const QByteArray deLaTabla = id.GetTexto().toLatin1();
        auto dialogo = Abre(formulario.constData(), deLaTabla.constData(), 1);
        // The second attempt asks for record 0 in place of record 1.
        if (!dialogo) // nobody has written a record yet
            dialogo = Abre(formulario.constData(), deLaTabla.constData(), 0);
        QVERIFY2(dialogo, formulario.constData());
        for (const QString& senda : i.value())
            QVERIFY2(Control<QWidget>(senda.toLatin1().constData()),
                     qPrintable(QString::fromLatin1(formulario) + ": " + senda));
    }
}

void tst_sendas_control::storedPathsFollowNewNames()
{
    for (ZCMapCaja* caja : {m_caja, GetEstibador()->GetCaja("ribera.zcd")})
        caja->SetBloqueada(true);
    const QList<Elemento> antes = Elementos();
    QList<ZCMapObjeto*> conexiones;
    QSet<const ZCMapObjeto*> nombrados;
    for (const Elemento& e : antes) {
        // A null result stays in the list too, so that conexiones and antes keep the same
        // positions; the last loop pairs them by index.
        conexiones << const_cast<ZCMapObjeto*>(e.vista)->NewObjeto(moEventoConnect);
        if (conexiones.last())
            SetIDCompuestoControlEventoConnect(conexiones.last(), e.senda);
        // The set holds an object once even if several views show it; otherwise it would be
        // renamed again for each of them.
        if (e.objeto && e.objeto->GetTipo() != moMarco) // the start frame has its name from us
            nombrados << e.objeto;
    }
    for (const ZCMapObjeto* objeto : qAsConst(nombrados)) {
        // NAME becomes NAME_X. A name of 25 characters keeps its first 20 and ends with 22.
        const ZCIdentificadorPrimario nuevo(objeto->GetIdentificador().GetTexto().left(20) + "_X");
        QVERIFY(const_cast<ZCMapObjeto*>(objeto)->SetIdentificador(nuevo, true));
    }
    const QList<Elemento> despues = Elementos();
    QCOMPARE(despues.size(), antes.size());
    // Within one view several paths may lead to the same object, hence a list for each pair. A
    // stored path is right if it is any of them.
    QHash<QPair<const ZCMapObjeto*, const ZCMapObjeto*>, QStringList> sendas;
    for (const Elemento& e : despues)
        sendas[{e.vista, e.objeto}] << e.senda;
    for (int i = 0; i < antes.size(); ++i)
        if (conexiones.at(i)) {
            const QString senda = GetIDCompuestoControlEventoConnect(conexiones.at(i));
            QVERIFY2(sendas.value({antes.at(i).vista, antes.at(i).objeto}).contains(senda),
                     qPrintable(antes.at(i).senda + " -> " + senda));
            conexiones.at(i)->GetContenedor()->DeleteObjeto(conexiones.at(i));
        }
}

QTEST_MAIN(tst_sendas_control)
#include "tst_sendas_control.moc"
