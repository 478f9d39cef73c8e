#include "clientgui/lists/ZCPVControlArbol.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QTreeView>

/// The families of articles as a tree, with a real server.
class tst_arbol : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void cadaFichaCuelgaDeLaQueLaContiene();
    void loQueColgabaSubeUnPiso();
    void unaNuevaVaASuSitioYLasRamasSiguenAbiertas();
    void loSenaladoEsLaFichaActual();
    void seTecleaElNombreQueSeBusca(); // adds families

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// "A(B C(D))" for the codes.
    QString Forma(const QModelIndex& padre = {}) const
    {
        QStringList hijas;
        for (int i = 0; i < m_lista->model()->rowCount(padre); ++i) {
            const QModelIndex hija = m_lista->model()->index(i, 0, padre);
            const QString debajo = Forma(hija);
            const zdir dir = m_vista->GetLista()->GetTabladir().at(m_vista->GetPundir(hija));
            hijas << m_codigos.value(dir) + (debajo.isEmpty() ? QString() : '(' + debajo + ')');
        }
        return hijas.join(' ');
    }
    void Ve(const char* codigo) { m_vista->SelectDir(m_codigos.key(codigo)); }

    QPointer<ZCPVControlArbol> m_vista;
    QTreeView* m_lista = nullptr;
    QHash<zdir, QString> m_codigos;
};

void tst_arbol::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    for (Ficha& familia : m_otro->Lee("FAMILIAS", "ID"))
        m_codigos.insert(familia.GetRegistro().GetDir(), familia.Texto("ID"));
}

void tst_arbol::init()
{
    m_mensajes.clear();
    m_vista = Muestra<ZCPVControlArbol>(moArbol, "FAMILIAS", "FAMILIAS", "NAME");
    QVERIFY(m_vista);
    m_lista = m_vista->findChild<QTreeView*>();
}

void tst_arbol::cadaFichaCuelgaDeLaQueLaContiene()
{
    QCOMPARE(Forma(), QString("ACC(ACCC ACCM ACCV(ACCVE ACCVT)) GRA LIB MOL TES(TESI TESN TESV)"));
    m_vista->expandAll();
    QTRY_COMPARE(Texto(m_lista->model()->index(1, 0)), QString::fromUtf8("Café en grano"));
    Foto(m_ventana.get(), "arbol");
}

void tst_arbol::loQueColgabaSubeUnPiso()
{
    Ve("ACCV");
    m_vista->onQuitar();
    QCOMPARE(Forma(), QString("ACC(ACCC ACCM ACCVE ACCVT) GRA LIB MOL TES(TESI TESN TESV)"));
    QCOMPARE(m_codigos.value(m_vista->GetDirActual()), QString("ACCVE"));
    // After the last one beside it, the one before; then the one above.
    for (const char* queda : {"ACCVT", "ACCM", "ACCC", "ACC"}) {
        m_vista->onQuitar();
        QCOMPARE(m_codigos.value(m_vista->GetDirActual()), QString(queda));
        QCOMPARE(m_lista->currentIndex().isValid(), true);
    }
}

void tst_arbol::unaNuevaVaASuSitioYLasRamasSiguenAbiertas()
{
    const zdir vajilla = m_codigos.key("ACCV");
    m_vista->expandAll();
    m_vista->RemoveDir(vajilla);
    m_vista->AddDir(vajilla);
    QCOMPARE(Forma(), QString("ACC(ACCC ACCM ACCV(ACCVE ACCVT)) GRA LIB MOL TES(TESI TESN TESV)"));
    QCOMPARE(m_vista->GetDirActual(), vajilla);
    QVERIFY(m_lista->isExpanded(m_lista->model()->index(0, 0)));
    QVERIFY(m_lista->isExpanded(m_lista->model()->index(4, 0)));
}

void tst_arbol::seTecleaElNombreQueSeBusca()
{
    for (const auto& [codigo, nombre] : {std::pair("ZUA", "Zumos fríos"), std::pair("ZUB", "Zumos")}) {
        Ficha familia = m_otro->Nueva("FAMILIAS");
        m_otro->Agrega(familia.Pon("ID", codigo).Pon("NAME", nombre));
    }
    m_otro->Confirma();
    init();
    const int columna = m_lista->model()->columnCount() - 1;
    const QModelIndex primera = m_lista->model()->index(0, columna);
    QTRY_VERIFY(!Texto(primera).startsWith("..."));
    m_lista->setCurrentIndex(primera);
    QTest::keyClicks(m_lista, "zumos");
    QTRY_COMPARE(Texto(m_lista->currentIndex()), QString("Zumos"));
}

void tst_arbol::loSenaladoEsLaFichaActual()
{
    QVERIFY(m_lista->selectionModel()->isSelected(m_lista->currentIndex()));
    m_vista->expandAll();
    const QModelIndex verdes = m_lista->model()->index(2, 0, m_lista->model()->index(4, 0));
    m_lista->scrollTo(verdes);
    QSignalSpy avisos(m_vista, &ZCPVControl::currentChanged);
    QTest::mouseClick(m_lista->viewport(), Qt::LeftButton, {}, m_lista->visualRect(verdes).center());
    QCOMPARE(m_codigos.value(m_vista->GetDirActual()), QString("TESV"));
    QCOMPARE(avisos.count(), 1);
}

QTEST_MAIN(tst_arbol)
#include "tst_arbol.moc"
