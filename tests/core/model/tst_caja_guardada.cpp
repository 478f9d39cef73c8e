#include "CajaGuardada.h"
#include "Relleno.h"

#include "core/model/ZCImagen.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapObjDeTabla.h"

#include <QFile>
#include <QTest>

/// A box that was stored once, with a filled object of every kind: whatever is added to the kinds since, it must be
/// read with its values. With GUARDA_CAJA=file the test writes one as it would be stored today, to take its place when
/// kinds or properties have been added that are to be kept as well.
class TestCajaGuardada : public QObject
{
    Q_OBJECT

private slots:
    void everyValueIsStillThere();

private:
    static void Crea(ZCMapCaja&);
    static void Comprueba(const ZCContenedorMapObjetos&, QSet<int>& kinds);
};

/// Each kind once, below the first kind that may hold it. The comments say how many properties there were.
void TestCajaGuardada::Crea(ZCMapCaja& caja)
{
    QVector<ZCMapObjeto*> objetos;
    for (const ZCMapInfo* info : _apMapinfoObjetos)
        if (info->estilo & etMainObjeto)
            objetos.append(caja.NewObjeto(info->kind));
    QSet<int> hechos;
    for (const ZCMapObjeto* objeto : qAsConst(objetos))
        hechos.insert(objeto->GetTipo());
    for (int i = 0; i < objetos.size(); ++i)
        for (int j = 0; j < objetos.at(i)->GetNumeroTiposSubObjetos(); ++j) {
            const EMITipoMapObjeto kind = objetos.at(i)->GetTipoSubObjeto(j);
            if (hechos.contains(kind) || ZCMapObjeto::EsObjetoAuto(kind))
                continue;
            hechos.insert(kind);
            objetos.append(objetos.at(i)->NewObjeto(kind));
        }
    for (ZCMapObjeto* objeto : qAsConst(objetos)) {
        Rellena(objeto);
        objeto->SetComentarios(QString::number(objeto->GetNumeroPropiedades()));
    }
}

void TestCajaGuardada::Comprueba(const ZCContenedorMapObjetos& contenedor, QSet<int>& kinds)
{
    for (const EMITipoMapObjeto kind : contenedor.GetTiposSubcajas()) {
        QList<const ZCMapObjeto*> objetos;
        contenedor.GetObjetos(kind, objetos);
        for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
            Comprueba(*objeto, kinds);
            const int propiedades = objeto->GetComentarios().toInt();
            if (!propiedades && objeto->GetComentarios() != "0")
                continue; // made by another object
            kinds.insert(kind);
            std::unique_ptr<ZCMapObjeto> esperado;
            if (ZCMapObjeto::EsObjetoAsociadoTabla(kind))
                esperado = std::make_unique<ZCMapObjDeTabla>(nullptr, kind);
            else
                esperado = std::make_unique<ZCMapObjeto>(nullptr, kind);
            Rellena(esperado.get());
            for (int i = 0; i < propiedades; ++i) {
                if (objeto->GetTipoEditorPropiedad(i) == teCalculada)
                    continue;
                const void* valor = qAsConst(*esperado).GetDataPropiedad(i);
                const bool igual =
                    objeto->GetTipoDeDatoPropiedad(i) == tdImagen
                        ? objeto->Propiedad<ZCImagen>(i).GetImage() == static_cast<const ZCImagen*>(valor)->GetImage()
                        : objeto->EsIgualDataPropiedad(i, valor);
                QVERIFY2(igual, qPrintable(QStringLiteral("%1, property %2").arg(objeto->GetInfo().singular).arg(i)));
            }
        }
    }
}

void TestCajaGuardada::everyValueIsStillThere()
{
    if (qEnvironmentVariableIsSet("GUARDA_CAJA")) {
        ZCMapCajaAplicacion caja;
        caja.SetBloqueada(true);
        Crea(caja);
        QByteArray bytes;
        QDataStream s(&bytes, QIODevice::WriteOnly);
        s.setVersion(QDataStream::Qt_5_4);
        caja.SaveBinary(s);
        const QByteArray texto = qCompress(bytes, 9).toBase64();
        QFile fichero(qEnvironmentVariable("GUARDA_CAJA"));
        QVERIFY(fichero.open(QIODevice::WriteOnly));
        fichero.write(
            "#pragma once\n\n// clang-format off\n/// Compressed, in base 64.\nstatic const char cajaGuardada[] =");
        for (int i = 0; i < texto.size(); i += 110)
            fichero.write("\n    \"" + texto.mid(i, 110) + '"');
        fichero.write(";\n");
        QSKIP("written");
    }
    const QByteArray bytes = qUncompress(QByteArray::fromBase64(cajaGuardada));
    QDataStream s(bytes);
    s.setVersion(QDataStream::Qt_5_4);
    ZCMapCajaAplicacion caja;
    QVERIFY2(caja.LoadBinary(s) && s.atEnd(),
             "Stored solutions cannot be read any more: does a kind lack a line in its list of versions?");
    QSet<int> kinds;
    Comprueba(caja, kinds);
    QCOMPARE(kinds.size(), 82); // plural links are never stored
}

QTEST_MAIN(TestCajaGuardada)
#include "tst_caja_guardada.moc"
