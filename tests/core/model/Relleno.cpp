/*
 * Gives an object values that can be told apart and can be computed from the seed and the number
 * of the property. Rellena writes them with Pon straight into the stored data, and RellenaArbol
 * does the same for a tree that it creates on the way down. The two save functions share EnFlujo,
 * which fixes the format of the stream.
 */
#include "Relleno.h"

#include "core/model/ZCColor.h"
#include "core/model/ZCFont.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjeto.h"

#include <QDataStream>

// T is deduced from the value and must be the stored type exactly, hence the casts at the calls: a
// plain int for a tdInt8 would write four bytes over one.
template<class T>
static void Pon(ZCMapObjeto* objeto, int i, const T& valor)
{
    *static_cast<T*>(objeto->GetDataPropiedad(i)) = valor;
}

void Rellena(ZCMapObjeto* objeto, int semilla)
{
    objeto->SetNombres(ZCStringsMapIdiomas(QStringLiteral("Nombre %1").arg(semilla)));
    objeto->SetComentarios(QStringLiteral("Comentario %1").arg(semilla));
    for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
        if (objeto->GetTipoEditorPropiedad(i) == teCalculada)
            continue;
        // Property 0 of seed 1 gets 101, property 1 gets 102; the search test in tst_analisis.cpp
        // counts on this. Two seeds share no number while a kind has at most 100 properties.
        const int n = semilla * 100 + i + 1;
        const QString texto = QStringLiteral("VALOR_%1").arg(n);
        const ZCIdentificadorPrimario id(texto);
        ZCIdentificadorRef ref;
        ref.Componer(QStringLiteral("caja"), id);
        const ZCFormula formula(texto);
        switch (objeto->GetTipoDeDatoPropiedad(i)) {
        case tdIdentificador: Pon(objeto, i, id); break;
        case tdReferencia: Pon(objeto, i, ref); break;
        case tdReferenciaTotal: Pon(objeto, i, ZCIdentificadorTotal(moTabla, ref)); break;
        case tdTextosIdiomas: Pon(objeto, i, ZCStringsMapIdiomas(texto)); break;
        case tdTexto:
        case tdParametro:
        case tdControl:
        case tdScript: Pon(objeto, i, texto); break;
        case tdListaTextos: Pon(objeto, i, QStringList({texto, QString()})); break;
        case tdFormula: Pon(objeto, i, formula); break;
        case tdListaFormulas: Pon(objeto, i, QList<ZCFormula>({formula, formula})); break;
        case tdListaCampoFormula: Pon(objeto, i, ZCListaCampoFormula({{id, formula}})); break;
        case tdBool: Pon(objeto, i, true); break;
        case tdDouble: Pon(objeto, i, n / 4.0); break;
        // From 1 to 7 and so never zero: 101 gives 4.
        case tdInt8: Pon(objeto, i, qint8(n % 7 + 1)); break;
        case tdUInt8: Pon(objeto, i, quint8(n % 7 + 1)); break;
        case tdInt16: Pon(objeto, i, qint16(n)); break;
        case tdUInt16: Pon(objeto, i, quint16(n)); break;
        case tdInt32: Pon(objeto, i, qint32(-n)); break;
        case tdUInt32: Pon(objeto, i, quint32(n)); break;
        case tdColor: Pon(objeto, i, ZCColor(QColor(n % 255, 2, 3))); break;
        case tdFont: Pon(objeto, i, ZCFont(QFont(QStringLiteral("Sans"), 8 + i % 8))); break;
        case tdImagen: {
            QImage imagen(2, 2, QImage::Format_RGB32);
            imagen.fill(QColor(n % 255, 2, 3));
            Pon(objeto, i, ZCImagen(imagen));
            break;
        }
        // A type without a value stops the run, so a new one cannot go untested unnoticed.
        default: qFatal("property %d of kind %d has no value here", i, objeto->GetTipo());
        }
    }
}

void RellenaArbol(ZCMapObjeto* objeto, int niveles)
{
    // The seed falls with the depth: with two levels the object gets 3, its parts 2 and theirs 1.
    Rellena(objeto, niveles + 1);
    for (int i = 0; niveles > 0 && i < objeto->GetNumeroTiposSubObjetos(); ++i)
        if (!ZCMapObjeto::EsObjetoAuto(objeto->GetTipoSubObjeto(i)))
            RellenaArbol(objeto->NewObjeto(objeto->GetTipoSubObjeto(i)), niveles - 1);
}

template<class F>
static QByteArray EnFlujo(F escribe)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    // A fixed version keeps the bytes of Qt's own types the same under a newer Qt.
    s.setVersion(QDataStream::Qt_5_4);
    escribe(s);
    return bytes;
}

QByteArray Guarda(const ZCMapObjeto& objeto)
{
    return EnFlujo([&](QDataStream& s) { objeto.SaveBinary(s); });
}

QByteArray GuardaSeccion(const ZCContenedorMapObjetos& contenedor)
{
    // The qualified call takes the container's part even of a box, which has a SaveBinary of its
    // own.
    return EnFlujo([&](QDataStream& s) { contenedor.ZCContenedorMapObjetos::SaveBinary(s); });
}
