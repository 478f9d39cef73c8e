#include "core/model/MapInfo.h"

#include <QCryptographicHash>
#include <QTest>

class TestKinds : public QObject
{
    Q_OBJECT

private slots:
    void everyRowIsWholeAndConsistent();
    void theStoredLayoutHasNotChanged();
};

void TestKinds::everyRowIsWholeAndConsistent()
{
    int propiedades = 0;
    for (int kind = 0; kind < moNumeroDeTipos; ++kind) {
        const ZCMapInfo& info = *_apMapinfoObjetos[kind];
        QCOMPARE(int(info.kind), kind);
        QVERIFY(info.singular && info.plural && info.idDefecto && info.icono);
        QVERIFY(info.estilo & (etMainObjeto | etSubObjeto));
        for (int i = 0; i < info.numPropiedades; ++i) {
            const ZCMapPropiedad& p = info.propiedades[i];
            QVERIFY2(p.nombre && *p.nombre, info.singular);
            QVERIFY2(p.kind == moNinguno || EsTipoMapObjeto(p.kind), p.nombre);
        }
        for (int i = 0; i < info.numSubobjetos; ++i)
            QVERIFY2(_apMapinfoObjetos[info.subobjetos[i]]->estilo & etSubObjeto, info.singular);
        propiedades += info.numPropiedades;
    }
    QCOMPARE(propiedades, 759);
}

/// Objects in boxes carry no layout of their own: a changed row needs a new version of its kind, and a migration.
void TestKinds::theStoredLayoutHasNotChanged()
{
    QString s;
    for (const ZCMapInfo* info : _apMapinfoObjetos) {
        s += QString::asprintf("%d %x %d %x %x:", info->kind, info->magic, info->version, info->estilo,
                               info->estiloMask);
        for (int i = 0; i < info->numPropiedades; ++i) {
            const ZCMapPropiedad& p = info->propiedades[i];
            s += QString::asprintf("%d/%d/%d,", p.tipo, p.kind, p.editor);
        }
        for (int i = 0; i < info->numSubobjetos; ++i)
            s += QString::asprintf("+%d", info->subobjetos[i]);
        s += '\n';
    }
    QCOMPARE(QCryptographicHash::hash(s.toLatin1(), QCryptographicHash::Md5).toHex(),
             QByteArray("aa5f8847c7c68e04b03d8a79b20d7ae9"));
}

QTEST_GUILESS_MAIN(TestKinds)
#include "tst_kinds.moc"
