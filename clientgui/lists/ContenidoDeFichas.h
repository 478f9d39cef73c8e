#pragma once

#include "clientgui/grids/ColumnaResuelta.h"
#include "core/records/ZCTabladir.h"

#include <QCache>
#include <QHash>
#include <QImage>
#include <QTimer>

#include <memory>

class ZCClientFicha;
class ZCProcesadorListaClient;

/// What the items of a list show, by formulas over their records: texts and pictures. It answers from the caches, with
/// "..." for what is on its way, and tells when that has come.
class ContenidoDeFichas : public QObject
{
    Q_OBJECT
public:
    explicit ContenidoDeFichas(QObject* padre);
    ~ContenidoDeFichas() override;

    void Init(ZCProcesadorListaClient*, const QVector<ZCFormula>&);
    /// The list is another one, or its records have changed.
    void Recarga();
    /// Of the record at a position of the list: a text, or a QImage, which is null for an empty or unread picture.
    QVariant Get(int posicion, int formula);

signals:
    /// These positions can be painted.
    void leidas(int nFirst, int nLast);

private:
    enum EEstado { Esta, EnCamino, PideAparte };
    EEstado Mira(const ContenidoResuelto&, int posicion, int formula);
    bool Pide(ZCClientFicha&, const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion,
              int formula);
    QVariant Lee(const ContenidoResuelto&);
    QVariant LeeDibujo(ZCClientFicha&, const ZCIdentificadorPrimario& campo);
    /// What only the server knows, between the paintings.
    void LeeAparte();
    void Repinta(int primera, int ultima);

    ZCProcesadorListaClient* m_procesador = nullptr;
    std::unique_ptr<ZCClientFicha> m_ficha; ///< reads for the painting
    QVector<ContenidoResuelto> m_contenidos;
    QHash<QByteArray, int> m_pedidas; ///< with the failures of the reader until then
    int m_fallos = 0;
    QHash<QPair<zdir, int>, QVariant> m_aparte;
    QVector<QPair<zdir, int>> m_porLeer;
    QCache<QString, QImage> m_imagenes;
    QTimer m_leeAparte, m_repinta, m_pideFilas;
    int m_primeraSinLeer = -1, m_primeraLeida = -1, m_ultimaLeida = -1;
};
